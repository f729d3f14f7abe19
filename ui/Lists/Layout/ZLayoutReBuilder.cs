using Orvex.Utility;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Lays out what is below it when scripts ask for it.</summary>
public sealed class ZLayoutReBuilder : VeltBehaviour, IWidget
{
    ZCancelSource? cancelSource_;

    public string DefaultName => "ZLayout";
    public string ShortName => "ZLayout";

    public RectTransform RectTransform => (RectTransform)Transform;

    public void Init() { }
    public void UnInit() => ClearAll();
    public void ClearAll() => ZCancelSource.Return(ref cancelSource_);

    public void ForceRebuildLayoutImmediate() => LayoutRebuilder.ForceRebuild(RectTransform);

    /// <summary>In the next frame, once for all calls until then.</summary>
    public void MarkLayoutForRebuild() => asyncMarkLayoutForRebuild().Forget();

    protected override void OnDestroy() => UnInit();

    async VeltTask asyncMarkLayoutForRebuild()
    {
        ZCancelSource.Return(ref cancelSource_);
        cancelSource_ = ZCancelSource.Rent();
        await ZTaskUtils.Yield(cancelSource_.CreateToken());
        LayoutRebuilder.MarkForRebuild(RectTransform);
        ZCancelSource.Return(ref cancelSource_);
    }
}
