/*
 * Shows a monster's ids, state and values as lines of text. RefreshGm finds or adds the element
 * and hands the data over; the place function counts only when it is added. Refresh compares the
 * data with what is drawn and builds all lines anew only if they differ.
 */
using DAraz.Pool;
using Zproto;

namespace Orvex.Hud;

/// <summary>What developers want to know of monsters, beside them.</summary>
public sealed class HudGmRender() : HudRender<HudGmRender, HudGm>(EHudClass.ETitle)
{
    public void RefreshGm(long gmId, in HudGmData gmData, int configId, Func<Vector3> getHudPos) => (Get(gmId) ?? Add<HudGm>(gmId, getHudPos)).Refresh(gmId, configId, gmData);
}

/// <param name="HateList">whom it hates, compared as an object</param>
public readonly record struct HudGmData(EActorState State, long MaxHp, long CurHp, int MaxBreak, int CurBreak, long[]? HateList);

public sealed class HudGm : HudTextBase
{
    const float Left = -70, LineHeight = 40;

    HudGmData gmData_;

    public void Refresh(long uuid, int configId, in HudGmData data)
    {
        // Count is tested too, since data equal to the default would otherwise never be drawn on a
        // new element.
        if (Count > 0 && data == gmData_)
            return;
        gmData_ = data;
        EraseHudVertexFromMesh();
        var line = 0;
        Push($"Uuid : {uuid} | ConfigId : {configId}", ref line);
        Push($"State : {data.State}", ref line);
        if (data.MaxHp > 0)
            Push($"Blood : {data.CurHp}/{data.MaxHp}", ref line);
        if (data.MaxBreak > 0)
            Push($"Break : {data.CurBreak}/{data.MaxBreak}", ref line);
        if (data.HateList is { Length: > 0 } hated)
            Push("Hate : " + string.Join(";", hated), ref line);
    }

    void Push(string text, ref int line)
    {
        // line rises only when text is pushed, so values left out leave no gap: with MaxHp 0 and
        // MaxBreak 50 the lines stand at 40, 80 and 120.
        if (HudSetting.Instance.GetHudTitleTextAttr(EHudTitleType.ENPCName, 0) is { } look)
            PushLine(HudTextParse.Parse(text), look, look.Size * HudGlyphs.UsualScale, Left, LineHeight * ++line);
    }

    public override void OnRecycle()
    {
        gmData_ = default;
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<HudGm>.Shared.Recycle(this);
}
