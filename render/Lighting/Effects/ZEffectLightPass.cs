/*
 * Holds the flashes that are alive and uploads at most two of them. EffectLight adds itself when
 * enabled and removes itself when its curve ends or it is disabled. OnSetup weighs and sorts the
 * list anew and fills the arrays, and OnCleanup sets the count back to 0.
 */
namespace Halvor.Rendering;

/// <summary>Tells shaders of the flashes of effects: those in view first, the farther ones before the near.</summary>
public sealed class ZEffectLightPass : ZScriptableRendererPassSingleton<ZEffectLightPass>
{
    const int k_MaxCount = 2;

    static readonly int place = Shader.PropertyId("_EffectLightPos"), color = Shader.PropertyId("_EffectLightColor"), count = Shader.PropertyId("_lightCount");

    readonly List<(float Weight, EffectLight Light)> effectLights_ = [];
    /// <summary>
    /// Both arrays are sent at full length whatever is alive; entries from _lightCount on may be
    /// left from earlier flashes.
    /// </summary>
    readonly Vector4[] lightColors = new Vector4[k_MaxCount], lightPosition = new Vector4[k_MaxCount];

    public void AddEffectLight(EffectLight light) => effectLights_.Add((0, light));

    public void RemoveEffectLight(EffectLight light)
    {
        // Runs backwards so that a removal doesn't shift entries still to be checked. A second
        // call for the same light finds nothing and does no harm.
        for (var i = effectLights_.Count - 1; i >= 0; i--)
            if (ReferenceEquals(effectLights_[i].Light, light))
                effectLights_.RemoveAt(i);
    }

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => !renderer.IsFullScreenUI && effectLights_.Count > 0;

    public override void OnSetup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer)
    {
        // The tuples are values, so the weight is written through a reference into the list's own
        // storage. The list must not grow or shrink during this loop.
        foreach (ref var one in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(effectLights_))
            one.Weight = one.Light.GetSortWeight();
        // Descending: weights 5, -1 and 30 become 30, 5, -1, and the first two are shown.
        effectLights_.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        var shown = Math.Min(effectLights_.Count, k_MaxCount);
        for (var i = 0; i < shown; i++)
        {
            var (at, tint) = (effectLights_[i].Light.Transform.Position, effectLights_[i].Light.lightColor);
            lightPosition[i] = new(at.X, at.Y, at.Z, effectLights_[i].Light.lightRange);
            lightColors[i] = new(tint.R, tint.G, tint.B, tint.A);
        }
        cmd.SetGlobalVectors(place, lightPosition);
        cmd.SetGlobalVectors(color, lightColors);
        cmd.SetGlobalInt(count, shown);
    }

    public override void OnCleanup(CommandList cmd, ref ZRenderingData renderingData, ZScriptableRenderer renderer) => cmd.SetGlobalInt(count, 0);
}
