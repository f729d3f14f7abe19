namespace Halvor.Rendering;

/// <summary>A window of a home: its frame throws a shadow, and its panes let the sun in.</summary>
public sealed record HomeWindowRenderer(Mesh rendererMesh, Material rendererMaterial, Matrix4x4 localToWorldMatrix, int passIndex);
