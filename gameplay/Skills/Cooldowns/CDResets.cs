/*
 * Turns the given length of a new cooldown into the one that counts, CdRealLen. A record waits in
 * datas_ until the next DoAction, which settles it, fires OnCDBegin and empties the list, so it
 * passes through here once. CdAttrPackType decides which class takes it: the two for weapon skills
 * share calculateCd, and the third copies the length.
 */
using DAraz;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Settles once how long a new cooldown takes.</summary>
public abstract class CDReset(CDCallbackMgr? callbackMgr) : CDAction(callbackMgr)
{
    public sealed override void DoAction()
    {
        // Count is read anew each time, so a record that a listener of OnCDBegin adds to this list
        // is settled in the same round.
        for (var i = 0; i < datas_.Count; i++)
        {
            Settle(datas_[i]);
            ZWorld.Instance.FireWorldEvent(EEventLocalType.OnCDBegin, datas_[i]);
        }
        datas_.Clear();
    }

    protected abstract void Settle(CDData data);
}

/// <summary>Takes the length as it is.</summary>
public sealed class NoAttrPackCDReset(CDCallbackMgr? callbackMgr) : CDReset(callbackMgr)
{
    /// <summary>
    /// Takes whatever the two weapon classes leave, so each record finds exactly one class to
    /// settle it.
    /// </summary>
    protected override bool checkType(CDData data) => data.CdAttrPackType is not (ECdAttrPackType.EUsingSkillCD or ECdAttrPackType.EBackEndSkillCD);

    protected override void Settle(CDData data) => data.CdRealLen = data.CdOriginLen;
}

/// <summary>Shortens the length by all that the player has for the skill.</summary>
public abstract class WeaponSkillCdReset(CDCallbackMgr? callbackMgr) : CDReset(callbackMgr)
{
    /// <summary>
    /// Shares are counted in ten-thousandths: 2500 is a quarter.
    /// </summary>
    const float Whole = 10000, Milliseconds = 1000;

    /// <summary>
    /// Fixed times come off first, then the shares, and a result below 0 becomes 0. With 10 seconds
    /// given, 1000 temporary milliseconds, 1 second from the attribute and shares of 1500 and 500,
    /// it is (10 - 2) * (1 - 0.2) = 6.4 seconds.
    /// </summary>
    protected static void calculateCd(CDData data, int skillId, SkillControlData? control)
    {
        var player = ZEntityMgr.Instance.PlayerEnt!;
        var temporary = player.TempAttrComp;
        var isShortened = temporary != null;
        float share = isShortened ? temporary!.GetTempAttrTotalValue(ETempAttrEffectType.TempAttrSkillCD, skillId) : 0;
        float time = isShortened ? temporary!.GetTempAttrTotalValue(ETempAttrEffectType.TempAttrSkillCDFixed, skillId) : 0;
        // What the player has for a tag of the skill is added to what he has for the skill itself;
        // without control data the tags are left out.
        if (isShortened && control != null && TagManager.Instance.TryGetSkillTags(control.SkillEffectId, out var tags))
            foreach (var tag in tags)
            {
                share += temporary!.TryGetTempAttrByType(ETempAttrEffectType.TempAttrSkillCD, ETempAttrType.TempAttrTag, tag, out var value) ? value : 0;
                time += temporary.TryGetTempAttrByType(ETempAttrEffectType.TempAttrSkillCDFixed, ETempAttrType.TempAttrTag, tag, out value) ? value : 0;
            }
        // The attribute counts whole seconds.
        data.CdRealLen = MathF.Max(0, (data.CdOriginLen - (time / Milliseconds + player.GetAttr<int>(EAttrType.AttrSkillCD)))
            * (1 - (player.GetAttr<int>(EAttrType.AttrSkillCDPCT) + share) / Whole));
        if (data.CdType == ESkillCDType.ESkillCDNormal)
        {
            data.CdMaxLayer = 1;
            return;
        }
        var layers = data.CdMaxLayer;
        data.CdMaxLayer += temporary?.GetTempAttrTotalValue(ETempAttrEffectType.TempAttrChargeCountAdd, skillId) ?? 0;
        // Progress is a share of all uses, so it shrinks when uses are added. One of 2 uses ready
        // is 0.5; with a third it becomes 0.5 * 2 / 3, about 0.33, which is still one use.
        data.InitProgress = data.Progress = data.Progress * layers / data.CdMaxLayer;
    }
}

/// <summary>For skills that the player uses.</summary>
public sealed class WeaponSkillUsingCdReset(CDCallbackMgr? callbackMgr) : WeaponSkillCdReset(callbackMgr)
{
    protected override bool checkType(CDData data) => data.CdAttrPackType == ECdAttrPackType.EUsingSkillCD;

    protected override void Settle(CDData data)
    {
        // Without a player or a skill id the length stays as it was, 0 in a freshly rented record.
        if (ZEntityMgr.Instance.PlayerEnt is not { } player || !data.ParamPairs.TryGet(CDData.PARAM_KEY_SKILLID, out int skillId))
            return;
        var control = player.SkillInputComp?.GetSkillControlData(skillId, false);
        // Only logged: the length is still worked out, but without the tags.
        if (control == null && player.SkillInputComp != null)
            ZDebug.LogError("[WeaponSkillUsingCdReset] Error skillId: {0}", skillId);
        calculateCd(data, skillId, control);
    }
}

/// <summary>For skills of the weapon that the player does not hold.</summary>
public sealed class WeaponSkillBackEndCdReset(CDCallbackMgr? callbackMgr) : WeaponSkillCdReset(callbackMgr)
{
    protected override bool checkType(CDData data) => data.CdAttrPackType == ECdAttrPackType.EBackEndSkillCD;

    protected override void Settle(CDData data)
    {
        if (ZEntityMgr.Instance.PlayerEnt?.SkillInputComp is { } input && data.ParamPairs.TryGet(CDData.PARAM_KEY_SKILLID, out int skillId))
            calculateCd(data, skillId, input.GetSkillControlData(skillId, false));
    }
}
