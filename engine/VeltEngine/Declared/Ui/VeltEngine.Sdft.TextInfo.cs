/*
 * Describes laid-out text; the arrays start empty, matching the zero counts, so neither needs a
 * null check.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.Sdft;

public sealed class TextInfo { public int CharacterCount, LinkCount, LineCount; public CharacterInfo[] Characters = []; public LinkInfo[] Links = []; public MeshInfo[] Meshes = []; }
