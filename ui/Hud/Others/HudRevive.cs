/*
 * Shows a marker whose ring empties and whose digits count down while the waiting lasts; then it
 * turns green, or stays red without digits if isWait is set. Init pushes the fixed quads once, and
 * ShowRevive sets the times. From then on each UpdateTimer lets Step work out the state and change
 * those quads in place. Only the digits are removed and pushed again, which is why they lie last.
 */
using DAraz.Pool;
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Counts down in red until somebody may help, and is green from then on.</summary>
public sealed class HudRevive : HudTextBase
{
    /// <summary>
    /// Indices of the quads in the order in which Init pushes them, the background being 0. Whoever
    /// changes the order there has to change it here.
    /// </summary>
    const int Circle = 1, Arrow = 2, Ring = 3, Digits = Ring + FilledQuads;
    /// <summary>
    /// Can't be mistaken for a countdown: while the state is red the time left is above 0, so it
    /// rounds to 0 or more.
    /// </summary>
    const int NoDigits = -1;

    HudTextBaseEntry? hudReviveEntry_;
    HudReviveConfig? reviveConfig_;
    long deadTime_;
    float totalReviveTime_, reviveTime_, reviveProgress_;
    /// <summary>
    /// Init sets it back to NoDigits; OnRecycle leaves the last number in it.
    /// </summary>
    int shownSeconds;
    bool isWait_;

    public EHudReviveState State { get; private set; } = EHudReviveState.ENone;
    public override EHudTitleType TitleType => EHudTitleType.ERevive;

    /// <summary>How much of the waiting is left.</summary>
    public float TimeProgress => totalReviveTime_ > 0 ? Mathf.Clamp01((totalReviveTime_ - reviveTime_) / totalReviveTime_) : 0;

    public void Init(HudLayoutGroups groups)
    {
        // Without a config there are neither quads nor an entry. Step still sets State then, but
        // stops before it touches them.
        if (HudSetting.Instance.ReviveConfig is not { } config)
            return;
        (reviveConfig_, shownSeconds) = (config, NoDigits);
        Push(config.Bg, config.BgSize);
        Push(config.RedCircle, config.CircleSize);
        Push(config.Arrow, config.ArrowSize);
        var ring = config.ProgressSize;
        PushFilledSprite(config.RedProgress, (int)ring.X, (int)ring.Y, ring.Z, ring.W, 0);
        hudReviveEntry_ = groups.CreateEntry<HudTextBaseEntry>();
        (hudReviveEntry_.HudTextBase, hudReviveEntry_.TitleType, hudReviveEntry_.AlignType) = (this, EHudTitleType.ERevive, EHudAlignType.EAlignCenter);
        (hudReviveEntry_.Width, hudReviveEntry_.Height, hudReviveEntry_.End) = (config.BgSize.X, config.BgSize.Y, Count);
    }

    public void ShowRevive(long deadTime, float totalTime, float reviveProgress, bool isWait)
    {
        (deadTime_, totalReviveTime_, reviveProgress_, isWait_, reviveTime_) = (deadTime, totalTime, reviveProgress, isWait, 0);
        // Draws the new values at once instead of at the next UpdateTimer.
        Step(0);
    }

    public void SetWait(bool isWait) => isWait_ = isWait;

    public override bool UpdateTimer(float deltaTime)
    {
        Step(deltaTime);
        return false;
    }

    void Step(float deltaTime)
    {
        // Taken anew from the server's clock, so no error adds up; deltaTime counts only in the
        // test. Dead at 5000 ms and now 12000 ms gives 7 s: out of 10 s the ring shows 0.3 and the
        // digits 3.
        reviveTime_ = GameContext.IsHudTest ? reviveTime_ + deltaTime : (ZServerTime.Instance.GetServerTime() - deadTime_) * 0.001f;
        // isWait matters only once the time is over; until then the state is red either way.
        State = reviveTime_ < totalReviveTime_ ? EHudReviveState.ERed : isWait_ ? EHudReviveState.ERedPause : EHudReviveState.EGreen;
        if (reviveConfig_ is not { } config)
            return;
        var isGreen = State == EHudReviveState.EGreen;
        // Green shows how far the help has come, or a full ring while that is below 0. The pause
        // also has a full ring.
        var share = State == EHudReviveState.ERed ? TimeProgress : isGreen && reviveProgress_ >= 0 ? reviveProgress_ : 1;
        FilledSprite(isGreen ? config.GreenProgress : config.RedProgress, (int)config.ProgressSize.X, (int)config.ProgressSize.Y, Ring, share, !isGreen);
        SetSprite(Circle, isGreen ? config.GreenCircle : config.RedCircle, (int)config.CircleSize.X, (int)config.CircleSize.Y);
        QuadAt(Arrow).SetColorAlpha(State == EHudReviveState.ERed ? 0 : 1);
        ShowSeconds(State == EHudReviveState.ERed ? (int)MathF.Round(totalReviveTime_ - reviveTime_) : NoDigits, config);
    }

    void ShowSeconds(int seconds, HudReviveConfig config)
    {
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        // All from Digits on goes, and End follows, so that the entry doesn't count quads that are
        // gone.
        RemoveQuads(Digits, Count);
        hudReviveEntry_!.End = Count;
        if (seconds == NoDigits)
            return;
        Span<char> text = stackalloc char[12];
        seconds.TryFormat(text, out var length);
        var look = HudSetting.Instance.GetHudTitleTextAttr(EHudTitleType.ERevive, 0) ?? new();
        var width = PushLine(text[..length], look, config.ReviveFrontSize / (float)HudGlyphs.Size, config.ReviveFrontOffset.X, config.ReviveFrontOffset.Y).Width;
        // Centres the number once its width is known: 30 wide, it moves 15 to the left.
        Offset(Digits, Count, -width * 0.5f, 0);
        hudReviveEntry_.End = Count;
        hudReviveEntry_.Follow(Digits);
    }

    /// <summary>
    /// The vector holds width and height in X and Y, the place in Z and W.
    /// </summary>
    void Push(string sprite, Vector4 size) => PushSprite(sprite, (int)size.X, (int)size.Y, size.Z, size.W);

    public override void OnRecycle()
    {
        hudReviveEntry_?.Recycle();
        (hudReviveEntry_, reviveConfig_, State) = (null, null, EHudReviveState.ENone);
        base.OnRecycle();
    }

    public override void Recycle() => ZObjectPool<HudRevive>.Shared.Recycle(this);
}
