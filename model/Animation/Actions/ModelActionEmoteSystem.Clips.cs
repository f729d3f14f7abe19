/*
 * Turns an action into one to three clips and keeps the model at the right place in them.
 * resetAnim computes that place from the time passed, through Find or Advance, and setAnim starts
 * the clip there. After that updateAction adds up time and moves from clip to clip, until
 * resetAction ends the action. The state lives in ModelAttrActionInfoComponent. While its
 * LastEndClip is set, the ending of the action before plays first and the new one has not started.
 * Writers are closed before a method is called that opens its own.
 */
using DAraz.Pool.Collections;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame.Pure;
using VeltEngine;
using Halvor;

namespace Orvex.ZGame;

// Which clip of an action plays, and from where.
partial class ModelActionEmoteSystem
{
    const string Start = "_start", Loop = "_loop", End = "_end";

    /// <returns>null if the body has no clips for it</returns>
    static ZList<ActionClipInfo>? getAnims(ZModel model, in ModelAttrActionInfoComponent action, ActionTableBase? row, bool isUpper)
    {
        // Two limb types, chosen later by whether the clip loops: a looping one takes the row's
        // type, or 1 without a row, the others take 1. IsStopIK makes both 0.
        var (first, loop) = action.IsStopIK ? (0, 0) : (1, row?.IKType ?? 1);
        var clips = ZList<ActionClipInfo>.Rent(3, recyclePooledObj: true);
        if (action.ActionId < 1)
        {
            // Without an id the action is a single clip given by its full name; no table row is
            // needed.
            if (!string.IsNullOrEmpty(action.LongName))
                Add(action.LongName, false);
        }
        else if (row != null && model.AnimComp is { } body)
        {
            // A single clip named like the effect wins. Otherwise start and loop must both exist,
            // and the end is optional: for "sit" it looks for "sit", then "sit_start" with
            // "sit_loop", then "sit_end".
            if (body.TryGetFullClipName(row.ActionEffect, out var whole))
                Add(whole, false);
            else if (body.TryGetFullClipName(row.ActionEffect + Start, out var start) && body.TryGetFullClipName(row.ActionEffect + Loop, out var middle))
            {
                Add(start, row.IsBlend);
                Add(middle, row.IsBlend);
                if (body.TryGetFullClipName(row.ActionEffect + End, out var end))
                    Add(end, false);
            }
        }
        // The empty list goes back to its pool, and the caller gets null instead of a list without
        // clips.
        if (clips.Count == 0)
            ZList.Return(ref clips!);
        return clips;

        void Add(string name, bool isBlendable)
        {
            // GetClipLength also fills IsLoop, and the limb type set afterwards depends on it, so
            // these assignments cannot change places.
            var clip = ActionClipInfo.Rent();
            (clip.Name, clip.Length) = (name, ZAnimClipManager.Instance.GetClipLength(name, out clip.IsLoop));
            (clip.Blendable, clip.IKType, clip.IsUpper) = (isBlendable, clip.IsLoop ? loop : first, isUpper);
            if (clips.Count == 0 && model.IsPlayer && row is { CameraIds.Length: 2 })
                (clip.CameraEnter, clip.CameraLoop) = (row.CameraIds[0], row.CameraIds[1]);
            // Added only after the check of Count above, which therefore is 0 for the first clip
            // alone: the cameras hang on that one, and only if the row has exactly two.
            clips.Add(clip);
        }
    }

    /// <summary>Finds the place that the action has reached by now, or where it is held.</summary>
    /// <param name="checkLast">the action before it may still have to end</param>
    static void resetAnim(ZModel model, bool checkLast)
    {
        var (index, offset, held) = (0, 0f, -1f);
        using (var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No))
        {
            ref var action = ref writer.Value;
            if (action.Clips is not { } clips)
                return;
            // Dropping the old ending lets the action itself begin, at the place it would have
            // reached by now.
            if (!checkLast)
                ActionClipInfo.Return(ref action.LastEndClip);
            var total = clips.Sum(static clip => clip.Length);
            // A held action is looked up by its hold time, counted from the beginning of the first
            // clip. With an old ending still to play, or a total length of 0, neither branch
            // applies and the place stays at clip 0, second 0.
            if (action.PersistTime >= 0)
                (index, offset) = Find(clips, held = action.PersistTime);
            else if (total > 0 && action.LastEndClip == null)
            {
                // The position comes from the server clock, so dancers on different machines
                // agree; the start is set to now, because that position already contains the time
                // passed. Otherwise NormalizedTime is a share of the total: 0.25 of 8 seconds
                // starts at second 2.
                if (action.SyncSystemTime)
                    (action.NormalizedTime, action.StartTime) = (ZServerTime.Instance.GetDanceNormalizedTime(total), ZTimeUtils.FrameTime);
                (index, offset) = Advance(action, clips, total, Math.Max(action.NormalizedTime, 0) * total, (float)(ZTimeUtils.FrameTime - action.StartTime));
            }
            action.CurIdx = index;
        }
        // No index means that the action is already over.
        if (index < 0)
            resetAction(model);
        else
            setAnim(model, offset, held >= 0 ? offset : -1);
    }

    /// <summary>
    /// Walks through the clips, taking off their lengths. The exact end of a clip still belongs to
    /// it: with lengths 2 and 3, time 2 gives (0, 2), time 2.5 gives (1, 0.5) and time 6 gives (-1,
    /// 0).
    /// </summary>
    static (int, float) Find(ZList<ActionClipInfo> clips, float time)
    {
        for (var i = 0; i < clips.Count; i++)
        {
            if (time <= clips[i].Length)
                return (i, time);
            time -= clips[i].Length;
        }
        return (-1, 0);
    }

    /// <param name="total">more than 0: poses of one moment have no way to go</param>
    static (int, float) Advance(in ModelAttrActionInfoComponent action, ZList<ActionClipInfo> clips, float total, float from, float passed)
    {
        var (index, offset) = Find(clips, from);
        // A start that lies ahead counts as no time passed.
        var left = Math.Max(passed, 0);
        // Whole turns are cut off first, so the walk below wraps round at most briefly. Here a
        // total of 0 would give NaN, every comparison with it would fail, and the loop would never
        // end.
        if (action.AsWholeCycle)
            left %= total;
        while (index >= 0 && index < clips.Count)
        {
            var clip = clips[index];
            // A looping clip is never left, so the rest of the time goes round inside it. After a
            // start of 1 second and a loop of 2, 6 seconds leave 5 for the loop, which gives (1,
            // 1).
            if (clip.IsLoop && !action.IgnoreAnimLoop)
                return (index, clip.Length > 0 ? (left + offset) % clip.Length : 0);
            if (left <= clip.Length - offset)
                return (index, offset + left);
            (left, offset) = (left - (clip.Length - offset), 0);
            // With lengths 1 and 2 as a whole cycle, loops ignored, from second 2 and 5 seconds
            // later: 2 remain after the remainder, 1 finishes the second clip, and the walk ends
            // at (0, 1).
            if (++index == clips.Count && action.AsWholeCycle)
                index = 0;
        }
        return (-1, 0);
    }

    /// <param name="offset">seconds into the present clip</param>
    /// <param name="persistTime">holds it there; negative to go on</param>
    static void setAnim(ZModel model, float offset, float persistTime)
    {
        // A hold is lifted before the new clip is set, while a new hold is put on at the very end,
        // when the clip it belongs to is in place.
        if (persistTime < 0)
            setPersistTime(model, persistTime);
        // Stays false while the old ending plays, so onActionStart waits for the action proper,
        // and runs once per action and not once per clip.
        var isFirst = false;
        using (var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No))
            if (writer.Value.LastEndClip == null)
                (isFirst, writer.Value.Started, writer.Value.CurIdxPassedTime) = (!writer.Value.Started, true, offset);
        if (isFirst)
            onActionStart(model);

        ref readonly var action = ref model.PureComponents.Get<ModelAttrActionInfoComponent>();
        var (names, blendables) = (ZList<string>.Rent(3), ZList<bool>.Rent(3));
        // The present clip and all after it are handed over together; an old ending goes alone.
        for (var i = action.CurIdx; i < action.Clips!.Count && action.LastEndClip == null; i++)
        {
            names.Add(action.Clips[i].Name!);
            blendables.Add(action.Clips[i].Blendable);
        }
        if (action.LastEndClip is { } last)
            names.Add(last.Name!);
        var clip = action.LastEndClip ?? action.Clips[action.CurIdx];
        // The model takes the start as a share of the clip: second 1 of 4 is 0.25. A clip of
        // length 0 starts at 0, without a division. A held pose gets a fade of 0.
        var (start, fade) = (clip.Length > 0 ? offset / clip.Length : 0, persistTime >= 0 ? 0 : -1f);
        if (clip.IsUpper)
            model.SetAttrAnimUpper(AnimUpperData.Rent(names, fade, start));
        else
            model.SetAttrAnimBase(AnimBaseData.Rent(names, fade, start, blendables));
        ZList.Return(ref names!);
        ZList.Return(ref blendables!);
        model.SetAttr(EAttrModelType.EModelAnimIKType, (int)LimbsOf(model, (EAnimIKType)clip.IKType));
        if (model.IsPlayer && clip.CameraEnter != 0)
        {
            // The camera of an earlier clip goes first. CameraLoop is then stored, as that is how
            // clearCamera knows later what to switch off.
            clearCamera(model, false);
            CameraManager.Instance.CameraInvoke(CameraDefine.ECameraState.Default, true, clip.CameraEnter);
            using var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No);
            CameraManager.Instance.SwitchCameraTemplate(1, writer.Value.CameraLoop = clip.CameraLoop, 0);
        }
        if (persistTime >= 0)
            setPersistTime(model, persistTime);
    }

    static void updateAction(ZModel model)
    {
        var passed = Time.DeltaTime;
        // A model with a host may be skipped in some frames; it then takes the host's own time
        // step, not that of the frame.
        if (model.Host is { } host)
        {
            if (!ZEntityHelper.GetEntityNeedUpdate(host))
                return;
            passed = ZEntityHelper.GetEntityUpdateDeltaTime(host);
        }
        var (count, isLastOver) = (0, false);
        using (var writer = model.PureComponents.Write<ModelAttrActionInfoComponent>(WriteNotify.No))
        {
            ref var action = ref writer.Value;
            // Held actions do not move on. The cast turns the -1 that resetAction leaves into a
            // huge number, so one comparison catches both an ended action and an index past the
            // list.
            if (action.PersistTime >= 0 || action.Clips is not { } clips || (uint)action.CurIdx >= (uint)clips.Count)
                return;
            if (action.LastEndClip is { } last)
            {
                // The old ending has its own clock, and the action's clip time is not touched
                // while it runs.
                if ((action.LastEndPassedTime += passed) < last.Length)
                    return;
                isLastOver = true;
            }
            else
            {
                var clip = clips[action.CurIdx];
                // A pose of one moment that goes on for ever just stands there.
                if (action.AsWholeCycle && clips.Sum(static each => each.Length) <= 0)
                    return;
                // The time is added before anything is decided, for loops too. A clip is left when
                // its length is reached, unless it loops and loops are not ignored.
                if ((action.CurIdxPassedTime += passed) < clip.Length || clip.IsLoop && !action.IgnoreAnimLoop)
                    return;
                count = clips.Count;
                if (++action.CurIdx == count && action.AsWholeCycle)
                    action.CurIdx = 0;
            }
        }
        // After an old ending the place is computed anew. After a clip the next one starts at 0,
        // and an index equal to count means there is none.
        if (isLastOver)
            resetAnim(model, false);
        else if (model.PureComponents.Get<ModelAttrActionInfoComponent>().CurIdx < count)
            setAnim(model, 0, -1);
        else
            resetAction(model);
    }
}
