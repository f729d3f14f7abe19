using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public partial struct ModelOutlineComponent : IDisposable
{
    /// <summary>The weightiest outline asked for on renderers that include all of the mask; an empty one if there is none.</summary>
    public readonly ModelOutlineData GetData(uint renderMask)
    {
        var best = new ModelOutlineData();
        if (RenderMaskDataDict != null)
            foreach (var (mask, mix) in RenderMaskDataDict)
                if ((mask & renderMask) == renderMask && mix.Count > 0 && mix.Value.IsInit && (!best.IsInit || mix.Value.Weight > best.Weight))
                    best = mix.Value;
        return best;
    }

    public void Dispose()
    {
        if (RenderMaskDataDict == null)
            return;
        foreach (var (_, mix) in RenderMaskDataDict)
            mix.Dispose();
        SimpleDictionary<uint, ZMixItem<ModelOutlineData>>.Return(ref RenderMaskDataDict);
    }
}
