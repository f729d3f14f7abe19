/*
 * Tints two colours of the virtual sky's renderer through a property block, leaving its shared
 * material as it is. Changed finds the renderer, Change mixes the material's colours with the
 * clip's by the curve's weight, and the action from Remember removes the block again.
 */
using Halvor.Rendering;
using Magic;
using Orvex.ZGame;
using VeltEngine;
using Action = System.Action;

namespace Cutscene;

public sealed class VirtualSkyMaterialTrack : TrackAssetEx<VirtualSkyMaterialBehaviour>;
public sealed class VirtualSkyMaterial : PlayableAssetEx<VirtualSkyMaterialBehaviour>;

/// <summary>Tints the painted sky of a dream.</summary>
[Serializable]
public sealed class VirtualSkyMaterialBehaviour : ChangeBehaviour
{
    static readonly int topColor_ = Shader.PropertyId("Sky_Color"), bottomColor_ = Shader.PropertyId("Horizon_Color_High");

    public UsedColor TopColor = UsedColor.Default, BottomColor = UsedColor.Default;

    /// <summary>How much of them there is, through the clip.</summary>
    public KeyframeCurve MaterialWeight = KeyframeCurve.Linear(0, 0, 1, 1);

    /// <summary>
    /// The last test turns a destroyed renderer into null as well.
    /// </summary>
    private protected override object? Changed => FarshoreEnvInterface.instance?.VirtualCom is { VirtualSkyRenderer: { } sky } && sky ? sky : null;

    private protected override Action Remember()
    {
        var sky = FarshoreEnvInterface.instance!.VirtualCom!.VirtualSkyRenderer!;
        return () =>
        {
            // Takes off the whole block, so the material's own colours show again. The sky may
            // have been destroyed before the clip is undone.
            if (sky)
                sky.SetPropertyBlock(null);
        };
    }

    private protected override void Change()
    {
        if (FarshoreEnvInterface.instance?.VirtualCom?.VirtualSkyRenderer is not { SharedMaterial: { } material } sky)
            return;
        // Rented from a pool, so it must be returned; no early return may come between here and
        // Return, and the block is not to be used after it.
        var (block, weight) = (ZMaterialPropertyBlock.Rent(), Mathf.Clamp01(MaterialWeight.Evaluate(progress)));
        Tint(block.Mpb, material, topColor_, TopColor, weight);
        Tint(block.Mpb, material, bottomColor_, BottomColor, weight);
        sky.SetPropertyBlock(block.Mpb);
        ZMaterialPropertyBlock.Return(ref block!);
    }

    static void Tint(MaterialPropertyBlock block, Material material, int property, UsedColor color, float weight)
    {
        // A colour that doesn't count gets no entry in the block. The mix starts from the
        // material's colour, not from the last frame's: 0.2 towards 1 at weight 0.5 gives 0.6
        // however often it runs.
        if (color.State)
            block.SetColor(property, Color.Lerp(material.GetColor(property), color.Value, weight));
    }

    /// <summary>A colour that may count or not.</summary>
    [Serializable]
    public struct UsedColor(bool state, Color color, Color defaultValue)
    {
        /// <summary>
        /// State is false, so a new clip leaves the sky's colours alone until a colour is switched
        /// on.
        /// </summary>
        public static UsedColor Default => new(false, Color.Black, Color.Black);

        [SerializeField] Color color_ = color;
        [SerializeField] Color defaultColor_ = defaultValue;
        [SerializeField] bool state_ = state;

        public readonly bool State => state_;
        public readonly Color Value => color_;

        public void Override(bool state, Color color) => (state_, color_) = (state, color);
    }
}
