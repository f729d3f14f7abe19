namespace Halvor.Rendering;

/// <summary>
/// Brings ground that stands in the scene, and isn't streamed, into the pictures of <see cref="TerrainVTPass"/>. All that is below it
/// counts, each piece from its corner in the south-west.
/// </summary>
public class TerrainVT : VeltBehaviour
{
    readonly List<MeshRenderer> terrains_ = [];
    [SerializeField] int vtIndex_;

    /// <inheritdoc cref="TerrainInfo.SlicedIndex"/>
    protected virtual int VTIndex => vtIndex_;

    protected override void Awake() => GetComponentsInChildren(false, terrains_);

    protected override void OnEnable()
    {
        foreach (var terrain in terrains_)
            if (terrain && terrain.SharedMaterial is { } ground)
                TerrainVTPass.Instance?.AddTerrain(terrain.Transform, new(terrain.Bounds.Size.X, terrain.Bounds.Size.Z), ground, VTIndex);
    }

    protected override void OnDisable()
    {
        foreach (var terrain in terrains_)
            TerrainVTPass.Instance?.RemoveTerrain(terrain.Transform);
    }
}
