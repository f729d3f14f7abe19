/*
 * Draws a slot from its skill's data: background, colour, effects, cooldowns, icon, charges and
 * label. updateSlotUI is the way in for a filled slot and turns to hideSlot when there is nothing
 * to draw. It lets showBgStyle settle btnSlotStyle_ first, because effects and icon are chosen by
 * it, and calls showSlot before the steps that do nothing while isHideUI_ is set. The flags
 * isDisable_ and isInCd_ that it leaves behind decide the tint and whether a press is refused.
 */
using Orvex.Core;
using Cysharp.Text;
using Halvor;
using Orvex.ZGame;
using Zproto;

namespace Orvex.ZUi;

// What lies in the slot.
partial class ZUISkillSlotDataUpdateHandler
{
    const string NoCooldown = "NULL";

    /// <summary>
    /// Given a text to write on, the wish is stored even while the slot is hidden or empty, and
    /// updateSlotUI passes it in again once a skill is drawn.
    /// </summary>
    public void RefreshSkillLabel(bool showSkillLabel)
    {
        if (!skillLabelText_)
            return;
        showSkillLabel_ = showSkillLabel;
        if (isHideUI_ || !SkillControlDataMgr.Instance.TryGetSkillDataBySlotId(slotKey_, out var data))
            return;
        skillLabelText_.Show(showSkillLabel);
        if (showSkillLabel)
            skillLabelText_!.text = SkillLabelTableBase.Rows.TryGetValue(data.SkillRow!.SkillLabel, out var row, false) ? row.Note : "";
    }

    /// <summary>
    /// In PC mode the skill must have a SkillRow; updateSlotUI has checked that before it calls.
    /// </summary>
    public void RefreshSkillName(SkillControlData skillData)
    {
        if (!skillNameText_)
            return;
        skillNameText_.Show(GameContext.IsPlayInPCMode);
        if (GameContext.IsPlayInPCMode)
            skillNameText_!.text = skillData.SkillRow!.Name;
    }

    void updateSlotUI(SkillControlData skill)
    {
        if (skill.BelongSlotIdx == SkillControlData.NoSlot || skill.SkillId == 0 || skill.SkillRow is not { } row)
        {
            hideSlot();
            return;
        }
        showBgStyle(skill);
        showSkillBgColor(row);
        var profession = Player?.GetAttr<int>(EAttrType.AttrProfessionId) ?? 0;
        // Effects are made anew only when profession or style differs from the last time. Unbound
        // (-1) and a null effectStyle equal no real value, so the first skill after Init gets its
        // effects even with profession 0.
        if (profession != beforeWeaponId_ || btnSlotStyle_ != effectStyle)
        {
            (beforeWeaponId_, effectStyle) = (profession, btnSlotStyle_);
            elementalId_ = ProfessionSystemTableBase.Rows.TryGetValue(profession, out var system, false) ? system.Element : 1;
            createElementalEffect();
        }
        showSlot();
        refreshExInfo(skill);
        refreshAutoBattle();
        Follow(skillCD_, skill.CdKey, skill.ClickCdKey, skill.SkillType == ESkillType.SkillCharge);
        Follow(continuousCD_, skill.ContinousKey, null, false);
        ShowIcon(skill, row.Icon);

        isDisable_ = skill.HasStateBit(ESkillControlStateBit.ENoEngry) || skill.HasStateBit(ESkillControlStateBit.EContinuousDelay)
            || skill.HasStateBit(ESkillControlStateBit.EAlwaysCDNow) || skill.IsDisable || !skill.SkillInPorfessionCanUse() || skill.HasStateBit(ESkillControlStateBit.ESilent);
        isInCd_ = skill.HasStateBit(ESkillControlStateBit.ECDNow) || skill.HasStateBit(ESkillControlStateBit.ENoChargeCount) || skill.HasStateBit(ESkillControlStateBit.EClickCDNow);
        // Off PC a cooldown simply counts as disabled. On PC it stays apart, so that
        // refreshIconColor can dim the icon and leave the alpha of the whole slot alone.
        if (!GameContext.IsPlayInPCMode)
            isDisable_ |= isInCd_;
        if (loopEffect_)
            loopEffect_!.SetEffectGoVisible(skill is { ShowEffect: true, IsReplace: true } && !row.IsHideReplaceEffect);
        // Forced, since isDisable_ or isInCd_ may have changed while the actor's state is still
        // the same.
        checkStateEnableUse(true);
        RefreshSkillLabel(showSkillLabel_);
        RefreshSkillName(skill);
    }

    static void Follow(ZUICountDownHandler? countdown, string? key, string? clickKey, bool hasLight)
    {
        if (!countdown)
            return;
        countdown!.IsOpenLightPoint = hasLight;
        countdown.ChangeCdKey(key, clickKey);
    }

    void ShowIcon(SkillControlData skill, string icon)
    {
        // The raw image serves resonance skills only, and only where one is assigned; otherwise
        // the plain icon takes the picture. At most one of the two is shown, and neither when the
        // path is empty.
        var isRaw = btnSlotStyle_ == EUISkillSlotStyle.ResonanceSkill && skillIconRaw_;
        if (icon.Length == 0)
            ZDebug.LogError("skillId:{0} 没有配置技能图标路径，联系策划检查配置", skill.SkillId);
        else if (isRaw)
            skillIconRaw_!.SetImage(icon);
        else
            skillIcon_!.SetImage(icon);
        skillIcon_.Show(icon.Length > 0 && !isRaw);
        skillIconRaw_.Show(icon.Length > 0 && isRaw);
    }

    /// <summary>
    /// Slot 10 vanishes with its parent; any other slot loses its contents but stays as a faded
    /// frame with the first background.
    /// </summary>
    void hideSlot()
    {
        Follow(skillCD_, NoCooldown, null, false);
        Follow(continuousCD_, NoCooldown, null, false);
        if (slotKey_ == HidesWhole)
            rootUIComp_.Show(false);
        else
        {
            foreach (var part in (ReadOnlySpan<Component?>)[skillIcon_, skillIconRaw_, skillLabelText_, exInfoPointDown_, exInfoPointUp_, skillBgColorImg_, chargeProgress_])
                part.Show(false);
            Fade(rootDisableAlpha);
        }
        // From here on RefreshSkillLabel and checkStateEnableUse leave the slot alone, so neither
        // brings the label back nor tints a hidden icon, until showSlot clears the flag.
        isHideUI_ = true;
        for (var i = 0; i < skillBgs_.Count; i++)
            skillBgs_[i].Show(i == 0);
        if (loopEffect_)
            loopEffect_!.SetEffectGoVisible(false);
        refreshAutoBattle();
    }

    void showSlot()
    {
        if (slotKey_ == HidesWhole)
        {
            rootUIComp_.Show(true);
            if (rootRect_)
                rootRect_!.AnchoredPosition = default;
        }
        else
            Fade(rootNormalAlpha);
        isHideUI_ = false;
    }

    void Fade(float alpha)
    {
        if (GameContext.IsPlayInPCMode && alphaRoot_)
            alphaRoot_!.CanvasGroup.Alpha = alpha;
    }

    /// <summary>
    /// Without backgrounds it returns at once and btnSlotStyle_ keeps its value. A null skill
    /// stands for an empty slot: on PC the style still follows from the slot's number, elsewhere it
    /// is the common one.
    /// </summary>
    void showBgStyle(SkillControlData? skill)
    {
        if (skillBgs_.Count == 0)
            return;
        var rarity = 0;
        btnSlotStyle_ = EUISkillSlotStyle.CommonSkill;
        if (GameContext.IsPlayInPCMode)
            btnSlotStyle_ = slotKey_ switch { 6 => EUISkillSlotStyle.ultimateSkill, 7 or 8 => EUISkillSlotStyle.ResonanceSkill, _ => EUISkillSlotStyle.CommonSkill };
        else if (skill != null && SkillAoyiTableBase.Rows.TryGetValue(skill.SkillId, out var aoyi, false))
            (btnSlotStyle_, rarity) = (EUISkillSlotStyle.ResonanceSkill, aoyi.RarityType);
        // The selection picture is indexed by style on PC and by rarity elsewhere. Off PC, a skill
        // found in the table with rarity 3 takes battleSelectBgsPath_[3], and its background gets
        // the path prefix with 3 added.
        var (style, chosen) = ((int)btnSlotStyle_, GameContext.IsPlayInPCMode ? (int)btnSlotStyle_ : rarity);
        if (battleSelectBg_ && chosen < battleSelectBgsPath_.Count && battleSelectBgsPath_[chosen].Length > 0)
            battleSelectBg_!.SetImage(battleSelectBgsPath_[chosen]);
        for (var i = 0; i < skillBgs_.Count; i++)
            skillBgs_[i].Show(i == style);
        if (!GameContext.IsPlayInPCMode)
        {
            if (btnSlotStyle_ == EUISkillSlotStyle.ResonanceSkill && skillBgs_.Count > 1)
                skillBgs_[1].SetImage(resonanceSkillBgImagePath_ + rarity);
            if (style < skillIconSize_.Count && skillIcon_)
                skillIcon_!.RectTransform.SizeDelta = skillIconSize_[style];
        }
        // The effects move under the background just chosen. Their position is reset because the
        // new parent gives the old offsets another origin.
        if (effectGroup_ && style < skillBgs_.Count)
        {
            effectGroup_!.SetParent(skillBgs_[style].Transform, false);
            effectGroup_.AnchoredPosition = default;
            effectGroup_.LocalPosition = effectGroup_.LocalPosition with { Z = 0 };
        }
    }

    void showSkillBgColor(SkillTableBase row)
    {
        if (!skillBgColorImg_)
            return;
        // PCBgColour counts from 1, and 0 means no colour: 1 takes skillBgColor[0], 2 takes
        // skillBgColor[1]. Off PC it is taken as 0, which hides the image.
        var colour = GameContext.IsPlayInPCMode ? row.PCBgColour : 0;
        if (colour > skillBgColor.Count)
            return;
        skillBgColorImg_.Show(colour > 0);
        if (colour > 0)
            skillBgColorImg_!.SetColorByHex(skillBgColor[colour - 1]);
    }

    void createElementalEffect()
    {
        createEffectGo(clickEffect_, At(allClickEffectStylePath_, (int)btnSlotStyle_));
        createEffectGo(loopEffect_, btnSlotStyle_ == EUISkillSlotStyle.CommonSkill ? At(commonSkillStyleLoopEffect_, elementalId_ - 1) : null);

        // The cast to uint turns a negative index into a huge one, so a single comparison covers
        // both ends: element 0 gives index -1, which becomes 4294967295 and yields null.
        // createEffectGo then creates nothing.
        static string? At(List<string> paths, int index) => (uint)index < (uint)paths.Count ? paths[index] : null;
    }

    static void createEffectGo(ZUIEffect? effect, string? path)
    {
        if (effect && !string.IsNullOrEmpty(path))
            effect!.CreatEFFGO(path, default, false);
    }

    void refreshExInfo(SkillControlData skill)
    {
        if (exInfoPointDown_ && longPressTag_ && continueTag_)
        {
            var (isLong, isContinuous) = (skill.SlotType is ESlotType.PressTimeSlot or ESlotType.StageHasLongPressSlot, skill.SkillType == ESkillType.SkillContinuous);
            longPressTag_.Show(isLong);
            continueTag_.Show(isContinuous);
            exInfoPointDown_.Show(isLong || isContinuous);
        }
        if (!chargeNum_ || !exInfoPointUp_)
            return;
        var isCharged = skill.SkillType == ESkillType.SkillCharge;
        exInfoPointUp_.Show(isCharged);
        chargeNum_.Show(isCharged);
        // Hidden first, since only a partly filled layer shows it again below.
        chargeProgress_.Show(false);
        if (!isCharged)
            return;
        // The full number of layers holds unless something better is known. A running cooldown
        // with a layer of 0 or more comes first, then AlwaysCdPct, in which each PCT is one whole
        // layer. At two and a quarter times PCT the count is 2 and the ring is filled to 0.25.
        var count = skill.MaxChargeLayer;
        if (ZBattleUtils.TryGetCDData(skill.CdKey, out var cooldown) && cooldown.CdCurLayer >= 0)
            count = cooldown.CdCurLayer;
        else if (skill.AlwaysCdPct != 0 || skill.HasStateBit(ESkillControlStateBit.EAlwaysCDNow))
        {
            var part = skill.AlwaysCdPct % SkillControlData.PCT;
            count = skill.AlwaysCdPct / SkillControlData.PCT;
            chargeProgress_.Show(part != 0);
            if (part != 0 && chargeProgress_)
                chargeProgress_!.SetFillAmount(part / (float)SkillControlData.PCT);
        }
        // Formats the number without making a string for it; the using hands the builder's buffer
        // back.
        using var text = ZString.CreateStringBuilder();
        text.Append(count);
        chargeNum_!.SetText(text.AsSpan());
    }

    void refreshAutoBattle()
    {
        // The field remembers the switch itself, not whether the mark is shown. Update compares it
        // with the switch, so storing the result for a locked slot would make it refresh on every
        // frame.
        var isOn = isAutoBattle_ = IsAutoBattle;
        if (!autoBattleRoot_)
            return;
        // The slot must not be locked for the AI. Slot 0 and slots without a table row pass the
        // second test; one with a row needs SlotType 0.
        if (isOn)
            isOn = !SkillControlDataMgr.Instance.IsAISlotLocked(slotKey_)
                && (slotKey_ == 0 || !SkillSlotPositionTableBase.Rows.TryGetValue(slotKey_, out var row) || row.SlotType == 0);
        autoBattleRoot_.Show(isOn);
    }
}
