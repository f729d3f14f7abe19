using DAraz.Pool;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>A part of a number that moves, grows and fades by itself. None of its quads changes for that.</summary>
public sealed class HudNumberAnimEntry : HudTextBase
{
    HudNumberAttrs? attrs;
    HudNumberSpriteAttr? spriteAttr_;
    float currentDuration_, waited, delay, ownScale = 1;
    short updateRate, rateNum;
    bool isTypewriterOpen_;

    public bool IsStopped { get; private set; }
    public override EHudTitleType TitleType => EHudTitleType.ENumber;

    public void Init(HudNumberAttrs attrs, HudNumberSpriteAttr sprite, float delay) => (this.attrs, spriteAttr_, this.delay) = (attrs, sprite, delay);

    /// <returns>its width</returns>
    public int Push(string sprite, Vector2 size, Vector2 place) =>
        ContentAt(PushSprite(sprite, (int)size.X, (int)size.Y, place.X + spriteAttr_!.Offset.X, place.Y + spriteAttr_.Offset.Y)).Width;

    /// <param name="lastDelay">when digits appear from the last to the first</param>
    public void Start(float scale, float aside, float? lastDelay, in HudNumberParam number)
    {
        Offset(0, Count, aside, 0);
        (ownScale, updateRate, rateNum) = (scale, number.UpdateRate, number.RateNum);
        if (lastDelay is { } last)
            delay = last - delay;
        Play();
        // It is first seen where it is then.
        SetAlpha(0);
    }

    /// <summary>Digits wait for their turn, or all go on together.</summary>
    public void SetTypewriter(float currentDuration, bool isEnable) =>
        (isTypewriterOpen_, currentDuration_, waited) = (isEnable, isEnable ? currentDuration - delay : currentDuration, 0);

    /// <summary>While there are many, each is drawn anew only now and then.</summary>
    public void Animate(float delta, bool isShortened)
    {
        currentDuration_ += delta;
        if (isTypewriterOpen_ && (waited += delta) < delay)
            return;
        var time = attrs!.DurationTime * (isShortened ? HudSetting.Instance.NumberNormalConfig.PreStopScale : 1);
        IsStopped = currentDuration_ >= time;
        if (updateRate < 2 || Time.FrameCount % updateRate == rateNum)
            Play();
    }

    /// <summary>What it will cover of the picture in so many seconds.</summary>
    internal Rect AreaAt(in HudView view, float later)
    {
        var (move, scale) = LookAt(ShareAt(currentDuration_ + later));
        var bounds = Bounds;
        return view.AreaOf(WorldPos, new(bounds.X + move.X, bounds.Y + move.Y, bounds.Width, bounds.Height), scale * HudPicture.ScaleAt(SizeParam, (WorldPos - view.Eye).Length));
    }

    float ShareAt(float time) => attrs!.DurationTime > 0 ? time / attrs.DurationTime : 1;

    (Vector2 Move, float Scale) LookAt(float share) => spriteAttr_?.AnimAttr is not { } moves ? (Move, Scale)
        : (new(moves.OffsetX + (moves.XMoveCure?.Evaluate(share) ?? 0), moves.OffsetY + (moves.YMoveCure?.Evaluate(share) ?? 0)), ownScale * (moves.ScaleCurve?.Evaluate(share) ?? 1));

    void Play()
    {
        if (spriteAttr_?.AnimAttr is not { } moves)
            return;
        var share = ShareAt(currentDuration_);
        SetAlpha((int)(Mathf.Clamp01(moves.AlphaCurve?.Evaluate(share) ?? 1) * 255 + 0.5f));
        (Move, Scale) = LookAt(share);
        HDRExposure = (moves.IsSubHDRExposure ? moves.HDRExposureCurve : attrs!.HDRExposure)?.Evaluate(share) ?? 0;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        (attrs, spriteAttr_, currentDuration_, waited, delay, ownScale) = (null, null, 0, 0, 0, 1);
        (updateRate, rateNum, isTypewriterOpen_, IsStopped) = (0, 0, false, false);
    }

    public override void Recycle() => ZObjectPool<HudNumberAnimEntry>.Shared.Recycle(this);
}
