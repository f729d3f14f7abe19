/*
 * Counts down to a time of the server and shows it as minutes and seconds. StartTime sets
 * everything back and registers with ZUiRoot; UpdateWidget then colours, writes and ticks until
 * nothing is left, when it returns true. The text is renewed only every refreshLabTime_ seconds,
 * while the colour is checked on each call. EndTime stops it earlier.
 */
using Cysharp.Text;
using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>Minutes and seconds that are left for a run. The last ones are red and tick.</summary>
public sealed class QuestParkourTimeLimitCountDownComp : VeltBehaviour, IWidget, IWidgetUpdater
{
    const int Second = 1000, SecondsOfMinute = 60;

    [SerializeField] ZSdftText? text_;
    [SerializeField] ZImage? leftImg_, rightImg_, clockImg;
    [SerializeField] float refreshLabTime_ = 0.2f;
    [SerializeField] Color redColor_ = new(254 / 255f, 126 / 255f, 113 / 255f), imgNormalColor_ = new(210 / 255f, 212 / 255f, 196 / 255f);

    ZUIAudio? audio_;
    long endTime_;
    float limitTime_, refreshRemainTime_, audioIntervalTime_;
    bool isShowRedColor_;

    public string DefaultName => "ParkourTime";
    public string ShortName => "ParkourTime";

    /// <param name="endTime">in seconds of the server</param>
    /// <param name="limtTime">so many seconds are red</param>
    public void StartTime(long endTime, float limtTime, ZUIAudio? audio)
    {
        (limitTime_, endTime_, audio_, audioIntervalTime_, refreshRemainTime_) = (limtTime, endTime, audio, 1, refreshLabTime_);
        // Set to the opposite on purpose: changeColor returns early when nothing changes, and the
        // normal colours must be painted after an earlier red run.
        isShowRedColor_ = true;
        changeColor(false);
        ZUiRoot.Instance.RegisterUpdater(this);
    }

    public void EndTime()
    {
        // A zero marks that nothing runs; UpdateWidget then neither writes nor ticks.
        endTime_ = 0;
        if (ZUiRoot.IsCreated)
            ZUiRoot.Instance.UnregisterUpdater(this);
    }

    public void Init()
    {
        text_ ??= GetComponent<ZSdftText>();
        if (text_)
            text_!.text = "";
    }

    public void UnInit() => EndTime();

    public void ClearAll() { }

    public bool UpdateWidget(float deltaTime)
    {
        // The server time is divided down to seconds to match endTime_, and a time that has passed
        // counts as 0.
        var left = (int)Math.Max(endTime_ - ZServerTime.Instance.GetServerTime() / Second, 0);
        changeColor(left <= limitTime_);
        refreshRemainTime_ -= deltaTime;
        // At 0 it writes without waiting for the interval, so 00:00 is on the label before the
        // method returns true.
        if ((refreshRemainTime_ <= 0 || left == 0) && endTime_ != 0)
        {
            Write(left);
            // The rest may be below zero: 0.2 less -0.05 gives the 0.25 seconds that really
            // passed. It must be read before the next line resets it.
            playAudio(refreshLabTime_ - refreshRemainTime_);
            refreshRemainTime_ = refreshLabTime_;
        }
        return left == 0;
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    void Write(int seconds)
    {
        if (!text_)
            return;
        using var text = ZString.CreateStringBuilder();
        // 125 seconds become 02:05.
        text.AppendFormat("{0:d2}:{1:d2}", seconds / SecondsOfMinute, seconds % SecondsOfMinute);
        text_!.SetText(text.AsSpan());
    }

    void changeColor(bool isShowRed)
    {
        if (isShowRed == isShowRedColor_)
            return;
        isShowRedColor_ = isShowRed;
        leftImg_?.SetColor(isShowRed ? redColor_ : imgNormalColor_);
        rightImg_?.SetColor(isShowRed ? redColor_ : imgNormalColor_);
        clockImg?.SetColor(isShowRed ? redColor_ : Color.White);
        if (text_)
            text_!.color = isShowRed ? redColor_ : Color.White;
    }

    /// <param name="passed">since the text was last written</param>
    void playAudio(float passed)
    {
        // The order of the terms matters: the interval runs down only while the time is red and
        // there is a sound. As it starts at 1, the first tick comes about a second after the turn
        // to red.
        if (!isShowRedColor_ || !audio_ || (audioIntervalTime_ -= passed) > 0)
            return;
        audioIntervalTime_ = 1;
        audio_!.Play();
    }
}
