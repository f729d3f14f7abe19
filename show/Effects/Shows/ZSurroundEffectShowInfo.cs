/*
 * Starts one circling effect for each track of the record and stores their numbers in effect_.
 * OnStop goes through that list, leaves a last effect at each place if the record names one, and
 * removes the circling ones.
 */
using Orvex.ZEffect;

namespace Orvex.ZGame;

/// <summary>Effects that circle round the host, and perhaps another one where each was when it ends.</summary>
public sealed class ZSurroundEffectShowInfo : ZShowInfo<ZSurroundEffectShowInfo, SurroundEffectData>
{
    readonly List<long> effect_ = [];

    protected override void OnShow()
    {
        foreach (var track in Data.Share2.EffectTrack)
            createEffect(track);
    }

    protected override void OnStop()
    {
        foreach (var effect in effect_)
        {
            // The running effect must be looked up before it is removed, since its position is
            // needed for the last one. If it is already gone there is no last effect.
            if (!string.IsNullOrEmpty(Data.Share2.OnStopEffect) && ZEffectManager.Instance.GetEffectContext(effect) is { } running)
            {
                var last = EffectContext.Rent(Data.Share2.OnStopEffect, EEffectType.Normal, InfoType);
                (last.Source, last.Position) = (ShowComp!.Show.Source, running.Position);
                // The number of the last effect isn't stored, so this class doesn't remove it.
                ZEffectManager.Instance.AddEffect(Host!, last);
            }
            // A foreach variable can't be passed by ref, hence the copy.
            var uid = effect;
            ShowEffects.Remove(ref uid);
        }
        effect_.Clear();
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        effect_.Clear();
    }

    void createEffect(in SurroundEffectInitData track)
    {
        var share = Data.Share;
        var context = ShowEffects.Rent(this, Data.fxpath, share, ShowContext.AttackerUuid);
        effect_.Add(context.Uid);
        // A loop gets no end time and runs until OnStop.
        context.DestroyTime = Data.BaseShare.IsLoop ? -1 : ClipDurationTime;
        context.Offset = share.offset;
        // With neither bind flag set the attach name is dropped, and the effect hangs on no named
        // point.
        context.BindTrans = share.bindBone || share.bindPosition ? Data.attach : "";
        if (share.bindPosition && !share.bindBone && !string.IsNullOrEmpty(context.BindTrans))
            (context.ScaleModel, context.RotModel, context.OffsetModel) = (EScaleModel.None, EffectContext.ERotModel.None, EOffsetModel.None);
        context.PosModel = EffectContext.EPosModel.Surround;
        var circle = context.SurroundInfo!;
        (circle.Axis, circle.Speed, circle.Radius) = (Quaternion.Euler(track.TrackRot) * Vector3.Up, track.Speed, track.Radius);
        ZEffectManager.Instance.AddEffect(Host!, context);
    }
}
