/*
 * Feeds the chosen plant and its capture settings to ZImposterBakePass. OnEnable copies the
 * settings over, and Update offers the plant every frame, which the pass ignores while it is the
 * same one. ForceInit makes the pass gather the renderers again. None of this draws: the capture
 * waits for ZImposterBakePass.s_genMesh.
 */
using ZPhysx.Velt;

namespace Halvor.Rendering;

/// <summary>Hands a plant to <see cref="ZImposterBakePass"/>. A box beside it says how large the captured room is.</summary>
public sealed class ImposterBake : VeltBehaviour
{
    public Scenode? targetVegetation;
    public string mappingAlbedo = "_BaseMap,_MainTexture", mappingNormal = "_BumpMap,_NormalMap,_AttributesMap", mappingColor = "_BaseColor", mappingEmissive = "_EmissiveMap";
    public float sizeExt = 1.05f, sizeOff = 0.95f, normalLerp = 0.8f;
    public int maxVertexCount = 8;
    public Vector4 smoothAOAndVolumn = new(0.35f, 0.8f, 0, 1), norCenterAndScale = new(0.5f, 0.4f, 1.5f, 1);
    public Bounds m_defaultBounds;

    /// <summary>
    /// Without a box, m_defaultBounds is only the start from which the pass grows the bounds.
    /// </summary>
    public Bounds GetBounds() => GetComponent<BoxColliderProxy>()?.Bounds ?? m_defaultBounds;
    public bool HasBoxCollider() => GetComponent<BoxColliderProxy>() is not null;

    public void Init()
    {
        // BakeAtlas sets its camera round the origin, so the plant has to stand there.
        if (targetVegetation is { } plant && plant)
            plant.Transform.Position = default;
        Prepare(false);
    }

    public void ForceInit() => Prepare(true);

    /// <summary>After a change of the settings.</summary>
    public void ApplySettings()
    {
        Prepare(false);
        // The proxies read the pass's settings again whenever they draw, so copying them after
        // Prepare is early enough.
        if (ZImposterBakePass.Instance is not { settings: var s })
            return;
        (s.mappingAlbedo, s.mappingNormal, s.mappingColor, s.mappingEmissive) = (mappingAlbedo, mappingNormal, mappingColor, mappingEmissive);
        (s.sizeExt, s.sizeOff, s.normalLerp, s.norCenterAndScale, s.smoothAOAndVolumn) = (sizeExt, sizeOff, normalLerp, norCenterAndScale, smoothAOAndVolumn);
    }

    protected override void OnEnable() => ApplySettings();
    protected override void Update() => Init();

    void Prepare(bool anew) => ZImposterBakePass.Instance?.Init(targetVegetation, GetBounds(), anew, HasBoxCollider());
}
