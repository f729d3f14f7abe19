using Orvex.Core;

namespace Halvor.Rendering;

/// <summary>A kind of small plant and where it grows.</summary>
[Serializable]
public sealed class ZVegetationType
{
    public int ItemUID;
    public Mesh? Lod0DrawMesh, Lod1DrawMesh, Lod2DrawMesh;
    public Material? DrawMat;
    /// <summary>Only for the better grades.</summary>
    public bool IsDetail;

    /// <summary>Of the map that says how densely it grows.</summary>
    public int Channel;
    public float PerSquareMetre, LeastValue, MostValue = 1, LeastScale = 1, MostScale = 1;
    /// <summary>Metres from which there are fewer, and past which there are none.</summary>
    public float ThinFrom = 40, End = 80;
    /// <summary>Metres of the patches in which kinds take turns; 0 for those that mix.</summary>
    public float Groups;
    /// <summary>One for each plant by chance, as factors of 0 to 2.</summary>
    public Color32[] Colours = [];

    public bool IsHidden => IsDetail && GlobalParameters.SceneLowQuality;

    /// <summary>The same with a share of the distances.</summary>
    public (float ThinFrom, float End) Reach(float share) => (MathF.Min(ThinFrom * share, End * share * 0.9f), End * share);

    public Mesh? MeshFor(int quality) => quality switch { 2 => Lod2DrawMesh, 1 => Lod1DrawMesh, _ => null } ?? Lod0DrawMesh;
}
