/*
 * Writes the seconds that are left until a time of the server into a given format. StartTime
 * registers with ZUiRoot, UpdateWidget renews the text at intervals and returns true at 0, and
 * EndTime ends it before that.
 */
using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>The seconds that are left for a quest, in words of a script.</summary>
public sealed class QuestTimeLimitCountDownComp : VeltBehaviour, IWidgetUpdater
{
    const int Second = 1000;

    [SerializeField] ZSdftText? text_;
    [SerializeField] float refreshLabTime_ = 0.2f;

    string formatConent_ = "{0}";
    long endTime_;
    float refreshRemainTime_;

    /// <param name="endTime">in seconds of the server</param>
    /// <param name="formatConent">has {0} where the seconds go</param>
    public void StartTime(long endTime, string formatConent)
    {
        (endTime_, formatConent_, refreshRemainTime_) = (endTime, formatConent, refreshLabTime_);
        ZUiRoot.Instance.RegisterUpdater(this);
    }

    public void EndTime()
    {
        endTime_ = 0;
        if (ZUiRoot.IsCreated)
            ZUiRoot.Instance.UnregisterUpdater(this);
    }

    public void Init() => setText("");

    public void UnInit() => EndTime();

    public bool UpdateWidget(float deltaTime)
    {
        var left = Math.Max(endTime_ - ZServerTime.Instance.GetServerTime() / Second, 0);
        // The first text comes after one full interval, unless no time is left; then 0 is written
        // at once.
        if ((refreshRemainTime_ -= deltaTime) <= 0 || left == 0)
        {
            // The format Left: {0} with 12 seconds gives Left: 12.
            setText(string.Format(formatConent_, left));
            refreshRemainTime_ = refreshLabTime_;
        }
        return left == 0;
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    void setText(string content)
    {
        // Looked up on the same object when none was assigned, and then kept.
        text_ ??= GetComponent<ZSdftText>();
        if (text_)
            text_!.text = content;
    }
}
