using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Knows what the ground of a landscape sounds like under the feet: like the strongest of its layers.</summary>
public sealed class GroundSound : VeltBehaviour
{
    [SerializeField] Texture2D? weights_ = null;
    [SerializeField] float metresPerSample_ = 2;

    /// <summary>Sounds of the four layers.</summary>
    [SerializeField] string[] layers_ = [];

    static GroundSound? current;

    /// <summary>Null where no landscape is.</summary>
    public static string? At(Vector3 place) => current?.Find(place);

    protected override void OnEnable() => current = this;

    protected override void OnDisable()
    {
        if (current == this)
            current = null;
    }

    string? Find(Vector3 place)
    {
        if (weights_ is not { } weights || !weights || !(place.X >= 0 && place.Z >= 0))
            return null;
        var (x, y) = ((int)(place.X / metresPerSample_), (int)(place.Z / metresPerSample_));
        if (x >= weights.Width || y >= weights.Height)
            return null;
        var (r, g, b, a) = weights.GetPixels<Color32>()[y * weights.Width + x];
        var strongest = Math.Max(Math.Max(r, g), Math.Max(b, a));
        return layers_[strongest == r ? 0 : strongest == g ? 1 : strongest == b ? 2 : 3];
    }
}
