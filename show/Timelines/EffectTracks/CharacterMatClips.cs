/*
 * Dissolves the renderer that a clip refers to. Begin switches its shared materials to dissolving,
 * Write puts amount and colour into a property block, and End switches the materials back. The
 * static users counts how many times each material is in use, so every Begin needs its End.
 */
using System.Runtime.InteropServices;
using Magic;
using VeltEngine;
using VeltEngine.Timeline;

namespace QJX.TimeLine;

// Clips that let a character in an effect dissolve.

public sealed class CharacterMaterialTrack : TrackAssetEx<CharacterMatBehaviour>;

public sealed class CharacterMaterialClip : PlayableAssetEx<CharacterMatBehaviour>;

[Serializable]
public sealed class CharacterMatBehaviour : RendererMatBehaviour
{
    const string DISSOLUTION_KEY = "_DISSOLUTION_ON", Outline = "FXOutline";

    static readonly int dissolutionID_ = Shader.PropertyId("_Dissolution"), DissolutionColor01ID_ = Shader.PropertyId("_DissolutionColor01");

    /// <summary>Copies of an effect share their materials: those stay switched until the last one is through.</summary>
    static readonly Dictionary<Material, int> users = [];

    public ExposedReference<Renderer> RenderReference;
    public EffectParameter<KeyframeCurve> dissolutionCurve_ = Curve();
    public Color dissolutionColor01_ = new(0, 0.4923296f, 2, 1);

    /// <summary>
    /// Filled by Begin, so that End counts down just the materials that were counted up, even if
    /// the renderer has others by then.
    /// </summary>
    Material?[] materials = [];

    private protected override Renderer? Resolve(TimelineDirector director) => RenderReference.Resolve(director);

    private protected override void Begin(Renderer renderer)
    {
        materials = renderer.SharedMaterials;
        // A new entry starts at 0 and is raised after the comparison, so only the first user
        // switches. With two users the count goes 1, 2, 1, 0, and End switches back at 0. A
        // material that fills two slots is counted twice in both.
        foreach (var material in materials)
            if (material is not null && CollectionsMarshal.GetValueRefOrAddDefault(users, material, out _)++ == 0)
                Switch(material, true);
    }

    private protected override void End(Renderer renderer)
    {
        foreach (var material in materials)
            if (material is not null && --CollectionsMarshal.GetValueRefOrAddDefault(users, material, out _) == 0)
            {
                users.Remove(material);
                Switch(material, false);
            }
        // A repeated End finds nothing left to count down.
        materials = [];
    }

    private protected override void Write(float progress, Renderer renderer, MaterialPropertyBlock block)
    {
        if (!dissolutionCurve_.State || renderer.SharedMaterial?.Has(dissolutionID_) != true)
            return;
        // The shader's amount runs from 0 to 2: a curve value of 0.25 gives 0.5, and anything
        // above 1 gives 2.
        block.SetFloat(dissolutionID_, Math.Clamp(Read(dissolutionCurve_, progress), 0, 1) * 2);
        block.SetColor(DissolutionColor01ID_, dissolutionColor01_.Gamma);
    }

    static void Switch(Material material, bool isDissolving)
    {
        // A destroyed material still passes the null patterns of Begin and End, so its count stays
        // right and only the switching is left out.
        if (!material)
            return;
        if (isDissolving)
            material.EnableKeyword(DISSOLUTION_KEY);
        else
            material.DisableKeyword(DISSOLUTION_KEY);
        // The outline pass is off for as long as the material dissolves.
        material.SetPassEnabled(Outline, !isDissolving);
    }
}
