/*
 * Vertex count and colours; struct copies still share the same Colors array.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Sdft;

public struct MeshInfo { public int VertexCount; public Color32[] Colors; }
