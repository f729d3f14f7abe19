/*
 * Declares a mesh for UI geometry whose vertices are named by index. UIVertex is a large struct,
 * so AddVertex and Set take it by reference instead of copying it.
 */
#pragma warning disable
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.UI;
namespace VeltEngine.UI;

public sealed class UIMesh
{
    public int Count => throw null!;
    public void Clear() => throw null!;
    public void AddVertex(in UIVertex v) => throw null!;
    public void AddTriangle(int a, int b, int c) => throw null!;
    public void AddQuad(UIVertex[] four) => throw null!;
    public void Get(int i, out UIVertex v) => throw null!;
    public void Set(int i, in UIVertex v) => throw null!;
}
