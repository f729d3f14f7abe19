/*
 * Carries each character's box, line and first vertex out of the layout.
 */
namespace VeltEngine.Sdft;

public struct CharacterInfo { public bool IsVisible; public int VertexIndex, MaterialIndex, Line, Place; public Vector3 BottomLeft, TopLeft, TopRight, BottomRight; }
