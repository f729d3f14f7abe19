namespace Halvor.Rendering;

/// <summary>One reflection, or several alike.</summary>
[Serializable]
public sealed class LensFlareElement
{
    public bool visible = true;
    public LensFlareShape type;
    public Texture2D? texture;
    public float localIntensity = 1;
    public Color tint = Color.White;
    public LensFlareBlend blendMode;
    /// <summary>0 at the light, 1 in the middle of the picture, 2 as far on the other side.</summary>
    public float position;
    public Vector2 positionOffset, translationScale = Vector2.One;
    public float angularOffset, rotation;
    /// <summary>Turns along the way from the light, or its upper side to the middle of the picture.</summary>
    public bool autoRotate, alwaysPointToScreenCenter;
    public Vector2 size = Vector2.One;
    public float uniformScale = 1;
    public bool preserveAspectRatio, modulateByLightColor = true;
    /// <summary>Where the picture is transparent it is dark too.</summary>
    public bool alphaToColor;

    public bool allowMultiple;
    public int count = 1;
    public LensFlareSpread distribution;
    public float lengthSpread = 1;
    public KeyframeCurve positionCurve = new([]), scaleCurve = new([]);
    public ColorGradient? colorGradient;
    public int seed;
    public float intensityVariation, scaleVariation, rotationVariation;
    public Vector2 positionVariation;

    /// <summary>Towards the edge of the picture it takes on another size.</summary>
    public bool enableRadialDistortion, distortionRelativeToCenter;
    public Vector2 targetSizeDistortion = Vector2.One;
    public KeyframeCurve distortionCurve = new([]);

    /// <summary>How softly the edge ends, and where it begins.</summary>
    public float fallOff = 1, edgeOffset = 0.1f;
    /// <summary>Moves the place from which on it is whole: outwards, or inwards below 0.</summary>
    public float gradientOffset;
    public int sideCount = 6;
    public float sdfRoundness;
    public bool inverseSDF;
    /// <summary>A circle in all colours.</summary>
    public bool rainbow;
    /// <summary>By how far the light is from the middle of the picture.</summary>
    public KeyframeCurve intensityToCenter = new([]), uniformToCenter = new([]);
    /// <summary>Strength over the share of the day.</summary>
    public KeyframeCurve timeOfDay = new([]);
}
