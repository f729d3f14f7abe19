namespace Halvor.Rendering;

/// <summary>For ground above or below the main one.</summary>
public sealed class TerrainVTExt : TerrainVT
{
    protected override int VTIndex => 1;
}
