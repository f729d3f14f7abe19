using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>A camera that comes close looks through the model.</summary>
public sealed class MeshAlphaWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex { get; } = WatchedAttrs.Of(ECameraAlpha, ECameraAngleAlpha);

    public override void OnAttrChanged() => Model.RenderComp?.RefreshDisappear((uint)EModelRenderMask.All);
}
