namespace VeltEngine.Sdft;

public struct CharacterInfo { public bool IsVisible; public int VertexIndex, MaterialIndex, Line; public Vector3 BottomLeft, TopLeft, TopRight, BottomRight; }
