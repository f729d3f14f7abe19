/*
 * Makes a second context from an existing one by renting a fresh one and copying value by value
 * through the properties. Because it goes through them, getters that work out a result hand over
 * that result and not the stored value. Warning and line data are copied only for effects of that
 * type, and the end points of a line get records of their own.
 */
namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>The same effect once more, for a further bone. It has a number of its own, and whatever moved it must be filled in again.</summary>
    public static EffectContext Clone(EffectContext cloneData)
    {
        // Type is only a start value here and is replaced on the next line. Speed is read with its
        // scale worked in: 2 at a scale of 0.5 arrives as 1, and the copy keeps its own scale of
        // 1.
        var copy = Rent(cloneData.Addr, EEffectType.Normal, EShowInfoType.EAttack);
        (copy.Layer, copy.Speed, copy.IsVisible, copy.Type) = (cloneData.Layer, cloneData.Speed, cloneData.IsVisible, cloneData.Type);
        (copy.Scale, copy.Position, copy.Rotation, copy.Offset) = (cloneData.Scale, cloneData.Position, cloneData.Rotation, cloneData.Offset);
        (copy.RotModel, copy.OffsetModel, copy.ScaleModel) = (cloneData.RotModel, cloneData.OffsetModel, cloneData.ScaleModel);
        (copy.InGround, copy.InGroundMaxAngle, copy.BindMoveTime) = (cloneData.InGround, cloneData.InGroundMaxAngle, cloneData.BindMoveTime);
        (copy.PosModel, copy.AllowMove) = (cloneData.PosModel, cloneData.AllowMove);
        (copy.FromUuid, copy.BelongUuid, copy.TargetModel, copy.Parent) = (cloneData.FromUuid, cloneData.BelongUuid, cloneData.TargetModel, cloneData.Parent);
        // Comes after the modes, because its setter looks at them: it fills only those that are
        // still None. Set earlier, its choices would be overwritten by the values copied above.
        copy.BindTrans = cloneData.BindTrans;
        (copy.BindTransType, copy.PartId) = (cloneData.BindTransType, cloneData.PartId);
        (copy.OnLoaded, copy.OnDestroy, copy.AutoLoad, copy.BeginTime) = (cloneData.OnLoaded, cloneData.OnDestroy, cloneData.AutoLoad, cloneData.BeginTime);
        (copy.DestroyTime, copy.DelayDestroyTime) = (cloneData.DestroyTime, cloneData.DelayDestroyTime);
        (copy.AliveTime, copy.AliveTimeAfterDestroyed) = (cloneData.AliveTime, cloneData.AliveTimeAfterDestroyed);
        // Asking for LineRendererData creates the record on first use, so the test of the type
        // also keeps other effects from renting one. Both lists exist from the renting on, which
        // CopyLine relies on.
        if (cloneData.Type == EEffectType.Warning)
            CopyWarning(cloneData.WarningData, copy.WarningData);
        else if (cloneData.Type == EEffectType.Line)
            CopyLine(cloneData.LineRendererData, copy.LineRendererData);
        SoundDataComp sound = copy.SoundData, from = cloneData.SoundData;
        (sound.SoundFx, sound.SoundFxTag, sound.SoundFxLoop, sound.SoundFxFade) = (from.SoundFx, from.SoundFxTag, from.SoundFxLoop, from.SoundFxFade);
        (copy.MaxLod, copy.Alpha, copy.DissolutionValue) = (cloneData.MaxLod, cloneData.Alpha, cloneData.DissolutionValue);
        (copy.DissolutionColor, copy.NeedResetRenderer, copy.SelectColor) = (cloneData.DissolutionColor, cloneData.NeedResetRenderer, cloneData.SelectColor);
        // The handlers are shared with the source, so they are told of both effects and must tell
        // them apart by the number they receive.
        return copy;
    }

    static void CopyWarning(WarningDataComp from, WarningDataComp to) =>
        (to.WarningPercent, to.WarningAlpha, to.WarningOverlayColor, to.WarningEffectData) = (from.WarningPercent, from.WarningAlpha, from.WarningOverlayColor, from.WarningEffectData);

    static void CopyLine(LineRendererDataComp from, LineRendererDataComp to)
    {
        (to.ControlOffset, to.LastStartPosition, to.LastTargetPosition) = (from.ControlOffset, from.LastStartPosition, from.LastTargetPosition);
        (to.Count, to.LineLength, to.LineRadius, to.Rebind) = (from.Count, from.LineLength, from.LineRadius, from.Rebind);
        foreach (var point in from.LinePoints!)
            to.LinePoints!.Add(point);
        foreach (var end in from.EndPointInfoList!)
        {
            // Each end returns to the pool on its own, so one shared by two lines would be given
            // back twice. EndPos is read as the place where the bone is now, or else the place
            // that was set. The copy stores it as a fixed place and carries the bone's name, but
            // not the binding.
            var own = Take<EndPointInfo>();
            (own.BindTrans, own.TargetUUid, own.EndPos) = (end.BindTrans, end.TargetUUid, end.EndPos);
            to.EndPointInfoList!.Add(own);
        }
    }
}
