/*
 * Holds the saved settings of one card, with the materials that FarshoreEffectFogComponent sets in
 * UpdateData and clears in ReleaseRes.
 */
namespace Halvor.Rendering;

/// <summary>One card of fog.</summary>
[Serializable]
public sealed class SpawnFog
{
    public bool isEnable;
    public FrshEffectFogMode fogMesh = FrshEffectFogMode.Low;
    public Vector3 offset;
    /// <summary>
    /// The card's own copy and its source, both null while nothing is applied.
    /// </summary>
    internal Material? material, oriMaterial;

    public SpawnFog() { }

    public SpawnFog(bool enable, FrshEffectFogMode mode, Vector3 offset) => (isEnable, fogMesh, this.offset) = (enable, mode, offset);
}
