/*
 * Runs one timed play at a time on an image: Play sets direction, speed and start, then Update
 * moves the fill, rewrites the label and blinks until the time is up. The end, the label and the
 * blinking follow duration_, which climbs from 0 to the total when filling and falls from the
 * total to 0 when draining. Play needs image_, while label_ and alphaTween_ may be missing. Init
 * and UnInit both clear the state, and initDirty_ lets each act only once until the other has run.
 */
using Cysharp.Text;
using Orvex.Module;

namespace Orvex.ZUi;

/// <summary>Fills or drains an image over a time, with a label and a blinking part where the template has them.</summary>
public sealed class ZImageBar : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZImageBar";
    public const string SHORT_NAME = "imageBar";

    [SerializeField] ZImage? image_;
    [SerializeField] ZSdftText? label_;
    [SerializeField] BarNumberType type_ = BarNumberType.Number;
    [SerializeField] CanvasGroup? alphaTween_;
    [SerializeField] float highAlpha_ = 1;
    [SerializeField] float lowAlpha_ = 0.2f;
    /// <summary>
    /// Seconds between two switches of the alpha, not an alpha itself: at 0.3 the part changes
    /// about three times a second.
    /// </summary>
    [SerializeField] float tickAlpha_ = 0.3f;

    /// <summary>It blinks while the time is no longer than that.</summary>
    [SerializeField] float showFlickerTime_ = 3;

    bool initDirty_;

    /// <summary>Passed when the bar fills, left when it drains.</summary>
    float duration_;
    float totalTime_, progressTime_, speed_, alphaTweenTime_;
    bool isPositiveirection_ = true, isHightAlpha_ = true, isPlay_;
    Action? onComplete_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        ClearAll();
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    /// <summary>
    /// Drops the listener without calling it and leaves the fill where it stands. Play restarts the
    /// blink timer.
    /// </summary>
    public void ClearAll()
    {
        onComplete_ = null;
        (duration_, totalTime_, speed_, isPlay_) = (0, 0, 0, false);
        if (alphaTween_)
            alphaTween_!.Alpha = highAlpha_;
        if (label_)
            label_!.text = "";
    }

    /// <param name="onComplete">Without one, that of an unfinished play stays.</param>
    /// <param name="progressTime">A filling bar is full after this time, a draining one begins when it is left; 0 takes the whole time.</param>
    public void Play(float begin, float target, float totalTime, Action? onComplete, float progressTime)
    {
        isPositiveirection_ = begin <= target;
        duration_ = isPositiveirection_ ? 0 : totalTime;
        // From 0 to 1 with a total of 10 and a progressTime of 4 the speed is 0.25 a second: full
        // after 4 seconds, while the time runs on to 10.
        speed_ = Math.Abs(target - begin) / (progressTime > 0 ? progressTime : totalTime);
        (progressTime_, totalTime_) = (progressTime, totalTime);
        onComplete_ = onComplete ?? onComplete_;
        image_!.FillAmount = begin;
        ShowTime();
        (alphaTweenTime_, isHightAlpha_) = (0, true);
        if (alphaTween_)
            alphaTween_!.Alpha = highAlpha_;
        Blink(Time.DeltaTime);
        isPlay_ = true;
    }

    /// <summary>Nobody hears of the end.</summary>
    public void Stop() => ClearAll();

    protected override void Awake() => Init();

    protected override void Update()
    {
        if (!isPlay_)
            return;
        Fill(Time.DeltaTime);
        ShowTime();
        Blink(Time.DeltaTime);
    }

    protected override void OnDestroy() => UnInit();

    void Fill(float dt)
    {
        // Tested before the step, so the last value is shown first and the listener is called one
        // frame later.
        if (isPositiveirection_ ? duration_ >= totalTime_ : duration_ <= 0)
        {
            // The listener may start the next play.
            var done = onComplete_;
            (onComplete_, isPlay_) = (null, false);
            done?.Invoke();
            return;
        }
        if (isPositiveirection_)
        {
            duration_ += dt;
            image_!.FillAmount = progressTime_ > 0 && progressTime_ < duration_ ? 1 : image_.FillAmount + speed_ * dt;
        }
        else
        {
            duration_ -= dt;
            // With a progressTime_ the fill comes from the time left alone: if that is 4, the fill
            // stays 1 until 4 seconds are left and is 0.5 at 2.
            image_!.FillAmount = progressTime_ <= 0 ? image_.FillAmount - speed_ * dt : Math.Min(duration_ / progressTime_, 1);
        }
    }

    void ShowTime()
    {
        if (!label_)
            return;
        using var text = ZString.CreateStringBuilder();
        var minutes = (int)(duration_ / 60);
        // 75.4 gives 1 minute and 15 seconds. The last step of a draining bar can end below 0,
        // which the limit keeps out of the seconds.
        var seconds = Math.Max((int)(duration_ - 60 * minutes), 0);
        if (type_ == BarNumberType.Number)
            text.AppendFormat("{0:F1}/{1:F1}", duration_, totalTime_);
        else if (type_ == BarNumberType.Time)
            text.AppendFormat("{0:D2}:{1:D2}", Math.Max(minutes, 0), seconds);
        else if (minutes < 1)
            text.AppendFormat(StringPoolManager.Lang("ShowSecond") ?? "{0}", seconds);
        else
            text.AppendFormat(StringPoolManager.Lang("MinuteSecond") ?? "{0}:{1}", minutes, seconds);
        label_!.SetText(text.AsSpan());
    }

    void Blink(float dt)
    {
        // A draining bar blinks in its last showFlickerTime_ seconds, a filling one in its first.
        if (!alphaTween_ || duration_ <= 0 || duration_ > showFlickerTime_)
            return;
        alphaTweenTime_ += dt;
        if (alphaTweenTime_ < tickAlpha_)
            return;
        alphaTweenTime_ = 0;
        isHightAlpha_ = !isHightAlpha_;
        alphaTween_!.Alpha = isHightAlpha_ ? highAlpha_ : lowAlpha_;
    }
}
