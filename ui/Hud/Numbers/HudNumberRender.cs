/*
 * Takes requests for floating numbers, turns each into one or more entries and runs them until
 * they end. AddHudNumber checks the request and picks how often its numbers are redrawn, Add joins
 * or splits the number, and AddEntry fills an entry, finds its place and lists it. LateUpdate
 * advances the listed entries and gives finished ones back to the pool. Adding may stretch over
 * several frames, so Clear raises generation to stop additions that are still under way.
 */
using System.Runtime.InteropServices;
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Numbers that pop up where somebody is hit: damage, healing and the like.</summary>
public sealed partial class HudNumberRender : ZSingleton<HudNumberRender>, ILifecycle, ILateUpdate
{
    /// <summary>
    /// The order means nothing, as RemoveAt changes it.
    /// </summary>
    readonly List<HudNumberEntry> entryList_ = [];

    /// <summary>Numbers that were split appear one after the other; what was cleared meanwhile doesn't go on.</summary>
    int generation;

    public int Count => entryList_.Count;

    static HudNumberNormalConfig Limits => HudSetting.Instance.NumberNormalConfig;

    public void Init() { }

    public void UnInit() => Clear();

    public void LateUpdate(float deltaTime)
    {
        var eye = HudMgr.Instance.GetHudMainCamera()?.Transform.Position ?? default;
        var isMany = Limits.PreStopCountLimit > 0 && entryList_.Count >= Limits.PreStopCountLimit;
        // Backwards, because RemoveAt puts the last entry into the gap, and that one has already
        // had its update in this pass.
        for (var i = entryList_.Count - 1; i >= 0; i--)
        {
            // This stays with an entry until it is recycled, even if the count falls again.
            if (isMany)
                entryList_[i].SetPreStop();
            if (entryList_[i].Update(deltaTime, eye))
                RemoveAt(i);
        }
    }

    public void Clear()
    {
        generation++;
        foreach (var entry in entryList_)
            entry.Recycle();
        entryList_.Clear();
    }

    /// <summary>Takes over the request.</summary>
    public async VeltTask AddHudNumber(HudNumberAddParam param)
    {
        try
        {
            if (!HudMgr.Instance.IsEnabled)
                return;
            if (HudMgr.Instance.GetHudMainCamera() == null)
            {
                ZDebug.LogError("caMain is null !!!");
                return;
            }
            if (HudSetting.Instance.GetHudNumberAttrs(param.EffectType) is not { } attrs)
            {
                // Simple numbers have none for what others do.
                if (param.EffectType != EHudNumberEffectType.ENone)
                    ZDebug.LogError("没有找到对应飘字类型的配置!!!! effectType = {0} number = {1}", param.EffectType, param.HudParam.Number);
                return;
            }
            // Has to be awaited here: the request is still read between pieces, and the finally
            // block recycles it.
            if (TryCalculateUpdateRate(out var rate))
                await Add(param, attrs, rate);
        }
        finally
        {
            param.Recycle();
        }
    }

    async VeltTask Add(HudNumberAddParam param, HudNumberAttrs attrs, short rate)
    {
        // The remainder picks the frame in which the number is redrawn: 1234 at a rate of 4 gives
        // 2, so frames 2, 6, 10 and so on. All pieces share it. The lower bound of 1 prevents a
        // division by zero.
        var number = param.HudParam;
        (number.UpdateRate, number.RateNum, number.Param1) = (rate, (short)Math.Abs(number.Number % Math.Max(rate, (short)1)), param.Param1);
        var isSum = param.DamageType == EDamageHudType.EAddUp && Join(ref number);
        // A sum is never split, and a count below 1 means one piece.
        var pieces = param.DamageType == EDamageHudType.EAddUp ? 1 : Math.Max(param.SubCount, 1);
        var (left, begun) = (number.Number, generation);
        for (var i = 0; i < pieces; i++)
        {
            // 100 in 3 pieces: the first is 33 give or take up to 3, say 31. The second is drawn
            // from the 69 left, and the last takes the rest, so the pieces add up to 100.
            number.Number = PieceOf(left, pieces - i);
            left -= number.Number;
            AddEntry(param, attrs, number, i, isSum);
            for (var frames = pieces > 1 ? FramesUntilNext(param) : 0; frames > 0; frames--)
                await VeltTask.Yield();
            // The list was cleared during the wait, so the remaining pieces are dropped.
            if (begun != generation)
                return;
        }
    }

    void AddEntry(HudNumberAddParam param, HudNumberAttrs attrs, in HudNumberParam number, int piece, bool isSum)
    {
        var entry = ZObjectPool<HudNumberEntry>.Shared.Rent();
        entry.Init(param.EffectType, attrs, number);
        if (!isSum)
            Place(entry, piece, param.DamageType, attrs);
        // Listed only after Place, which compares the entry with all in the list and must not meet
        // the entry itself.
        entryList_.Add(entry);
    }

    /// <summary>A number of the same group gives way to their sum, which stands where it stood.</summary>
    bool Join(ref HudNumberParam number)
    {
        var group = number.Param1;
        var at = entryList_.FindIndex(e => e.ParamId == group);
        if (at < 0)
            return false;
        (number.Number, number.Pos) = (number.Number + entryList_[at].Number, entryList_[at].WorldPos);
        // Only after its number and place are read, since OnRecycle sets both to zero.
        RemoveAt(at);
        return true;
    }

    void RemoveAt(int index)
    {
        entryList_[index].Recycle();
        // The last entry fills the gap, so nothing has to be shifted.
        entryList_[index] = entryList_[^1];
        entryList_.RemoveAt(entryList_.Count - 1);
    }

    /// <returns>false when there are too many already</returns>
    bool TryCalculateUpdateRate(out short rate)
    {
        rate = 1;
        if (Limits.CountLimit > 0 && entryList_.Count >= Limits.CountLimit)
            return false;
        // The first step that reaches the count wins, so steps must ascend. With (10, 1) and (30,
        // 2), 12 numbers give a rate of 2, while 31 match no step and the request is refused.
        foreach (var step in Limits.UpdateRateArray)
            if (step.X >= entryList_.Count)
            {
                rate = (short)step.Y;
                return true;
            }
        return Limits.UpdateRateArray.Length == 0;
    }

    /// <summary>
    /// A view of the list's own storage: don't add or remove entries while it is in use.
    /// </summary>
    ReadOnlySpan<HudNumberEntry> Entries => CollectionsMarshal.AsSpan(entryList_);
}
