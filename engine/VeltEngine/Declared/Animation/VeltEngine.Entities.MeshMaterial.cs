/*
 * Component naming a material and a mesh by unsigned number, plus a submesh index.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct MeshMaterial : IComponent, IEnableable { public uint Material, Mesh; public int SubMesh; }
