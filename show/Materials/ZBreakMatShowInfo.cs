namespace Orvex.ZGame;

/// <summary>Parts of a body crack.</summary>
public sealed class ZBreakMatShowInfo : ZShowInfo<ZBreakMatShowInfo, BreakMatData>
{
    protected override void OnUpdate(float deltaTime) => Tell(Data.Share.dissolutionCurve.At(ClipProgress), Data.Share.offestCurve.At(ClipProgress));

    protected override void OnStop() => Tell(0, 0);

    void Tell(float time, float offset) => Host!.FireEvent(EEventLocalType.BreakFx,
        new BreakMatShowData { color = Data.Share.colour, type = ZEntityHelper.GetRenderTypeByFlag(Data.Share.type), time = time, offset = offset });
}
