/*
 * Draws tags of looping icons for fighting and for growing alertness. The base class pushes the
 * icons, gives each a layout entry and sets its size and alpha from Age on every UpdateTimer. The
 * derived tags call that first and then decide themselves when they end. The alert tag also has a
 * progress bar in front of its icons and fades out once SetEnd was called.
 */
using DAraz.Pool;
using VeltEngine;

namespace Orvex.Hud;

public abstract class HudCombatTag : HudTextBase
{
    /// <summary>
    /// Kept only to give them back in OnRecycle.
    /// </summary>
    readonly List<HudTextBaseEntry> entries = [];
    HudCombatTagUnit[] icons = [];
    /// <summary>
    /// Icon i has the quad firstIcon + i, so no quad may be pushed between icons.
    /// </summary>
    int firstIcon;

    protected float Age { get; private set; }
    protected static HudCombatTagConfig? Config => HudSetting.Instance.GetHudCombatTagConfig();
    public override EHudTitleType TitleType => EHudTitleType.EEntCombatTag;

    public override bool UpdateTimer(float deltaTime)
    {
        Age += deltaTime;
        for (var i = 0; i < icons.Length; i++)
        {
            // It grows about its middle.
            var (icon, scale) = (icons[i], Looped(icons[i].ScaleCurve, Age));
            ref var quad = ref QuadAt(firstIcon + i);
            // The margin on each side: an icon 40 wide at a scale of 0.5 gets 10 and spans 10 to
            // 30. It comes from the full size each time, so scales don't build up over frames.
            var around = icon.Size * (0.5f * (1 - scale));
            quad.VecLd = around with { Y = icon.Size.Y - around.Y };
            quad.VecRd = icon.Size - around;
            (quad.VecLu, quad.VecRu) = (around, around with { X = icon.Size.X - around.X });
            quad.SetColorAlpha(Looped(icon.AlphaCurve, Age));
        }
        return false;
    }

    protected void PushIcons(HudCombatTagUnit[] units, HudLayoutGroups groups)
    {
        (icons, firstIcon) = (units, Count);
        foreach (var unit in units)
        {
            PushSprite(unit.Icon, (int)unit.Size.X, (int)unit.Size.Y, unit.Offset.X, unit.Offset.Y);
            // Covers just the quad pushed before, as the end of an entry is exclusive.
            AddEntry(groups, Count - 1, unit.Size);
        }
    }

    /// <summary>
    /// Covers the quads from start up to the present Count, so it has to be called right after they
    /// are pushed.
    /// </summary>
    protected void AddEntry(HudLayoutGroups groups, int start, Vector2 size)
    {
        var entry = groups.CreateEntry<HudTextBaseEntry>();
        (entry.HudTextBase, entry.TitleType, entry.AlignType, entry.IsIgnoreSelfHeight) = (this, TitleType, EHudAlignType.EAlignCenter, true);
        (entry.Width, entry.Height, entry.Start, entry.End) = (size.X, size.Y, start, Count);
        entries.Add(entry);
    }

    /// <summary>1 without a curve.</summary>
    protected static float Looped(KeyframeCurve? curve, float time) =>
        curve is not { Length: > 0 } ? 1 : curve[^1].Time is var end and > 0 ? curve.Evaluate(time % end) : curve.Evaluate(0);

    public override void OnRecycle()
    {
        foreach (var entry in entries)
            entry.Recycle();
        entries.Clear();
        (icons, firstIcon, Age) = ([], 0, 0);
        base.OnRecycle();
    }
}

/// <summary>A monster begins to fight.</summary>
public sealed class HudCombatFightTag : HudCombatTag
{
    public void Init(HudLayoutGroups groups) => PushIcons(Config?.InFightIconList ?? [], groups);

    public override bool UpdateTimer(float deltaTime)
    {
        base.UpdateTimer(deltaTime);
        // Without a configuration it ends as soon as any time has passed.
        return Age > (Config?.FightEffectTime ?? 0);
    }

    public override void Recycle() => ZObjectPool<HudCombatFightTag>.Shared.Recycle(this);
}

/// <summary>How much a monster has noticed of somebody.</summary>
public sealed class HudCombatAlertTag : HudCombatTag
{
    Func<float>? getValueFunc_;
    /// <summary>
    /// The Age at which the fading began. Ages start at 0, so a negative value can stand for not
    /// ending.
    /// </summary>
    float endedAt = -1;

    /// <summary>What it had noticed is gone.</summary>
    public bool IsEnding => endedAt >= 0;

    public void Init(HudLayoutGroups groups, Func<float>? getValue)
    {
        getValueFunc_ = getValue;
        // The tag stays without quads then, and UpdateTimer ends it for that.
        if (Config is not { } config)
            return;
        Vector2 size = new(config.ProgressBgWidth, config.ProgressBgHeight), bar = new(config.ProgressSpriteWidth, config.ProgressSpriteHeight);
        PushSprite(config.ProgressBg, config.ProgressBgWidth, config.ProgressBgHeight, 0, 0);
        // Centres the bar in its background: 96 by 8 in 100 by 12 leaves 2 on each side, plus the
        // configured offset.
        var place = config.ProgressSpriteOffset + (size - bar) * 0.5f;
        PushSliceSprite(config.ProgressSprite, bar.X, bar.Y, place.X, place.Y, 0, false);
        AddEntry(groups, 0, size);
        PushIcons(config.AlertIconList, groups);
    }

    /// <summary>It lost sight: the tag fades.</summary>
    public void SetEnd() => endedAt = endedAt < 0 ? Age : endedAt;

    public override bool UpdateTimer(float deltaTime)
    {
        base.UpdateTimer(deltaTime);
        if (Config is not { } config || Count == 0)
            return true;
        if (endedAt < 0)
        {
            // The value counts to 100 and the fill to 1, so 35 fills 0.35 of the bar. Without a
            // function it stays empty.
            SlicedFill("", config.ProgressSpriteWidth, config.ProgressSpriteHeight, 1, (getValueFunc_?.Invoke() ?? 0) / 100);
            return false;
        }
        var alpha = Looped(config.EndAlertAlphaCurve, Age - endedAt);
        // Also overwrites the alpha that the base class has just given the icons, so it must come
        // after that call.
        for (var i = 0; i < Count; i++)
            QuadAt(i).SetColorAlpha(alpha);
        return Age - endedAt > config.EndAlertTime;
    }

    /// <summary>
    /// endedAt goes back to -1, because 0 would make the next use begin with its end.
    /// </summary>
    public override void OnRecycle()
    {
        (getValueFunc_, endedAt) = (null, -1);
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<HudCombatAlertTag>.Shared.Recycle(this);
}
