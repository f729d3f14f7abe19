/*
 * Draws one buff in a small widget: icon, layer count, name, progress bars and remaining time.
 * RefreshBuffItem looks up the table row, fills the fixed parts and lets refreshBuffDetailProgress
 * set duration_, buffTableTime_ and isPlay_. While isPlay_ holds, Update lowers duration_ by the
 * frame time and redraws bars, label and the flicker near the end. The server clock is read only
 * at a refresh, so in between the countdown runs on local time. StopPlay ends it and hides the
 * widget.
 */
using Cysharp.Text;
using Halvor;
using Orvex.Module;
using Orvex.Utility;
using Orvex.ZGame;

namespace Orvex.ZUi;

/// <summary>One buff: its sign, how often it lies on somebody, and how long it still lasts.</summary>
public sealed class ZBuffListItem : VeltBehaviour
{
    const int Beneficial = 1, Untimed = 1, FewestLayers = 2, SecondsOfMinute = 60;
    const float Seconds = 0.001f;

    [SerializeField] ZImage? buffIconImage_, buffIconProgressImage_, buffDetailProgressImage_, deBuffDetailProgressImage_;
    [SerializeField] CanvasGroup? buffLayerNode_, buffIconMask_, debuffIconMask_, buffIconAlphaTween_;
    [SerializeField] ZSdftText? buffIconLayerLabel_, buffDetailName_, buffTimeLabel_;
    [SerializeField] float highAlpha_ = 1, lowAlpha_ = 0.2f, tickAlpha_ = 0.3f, showFlickerTime_ = 3;
    [SerializeField] BarNumberType type_ = BarNumberType.Number;

    ZImage? buffDetailProgress_;
    ZUIComp? itemUIComp_;
    /// <summary>
    /// duration_ is the time left and buffTableTime_ the full length, both in seconds;
    /// alphaTweenTime_ gathers the time since the last flicker step.
    /// </summary>
    float duration_, buffTableTime_, alphaTweenTime_;
    bool isPlay_, isHightAlpha_ = true;

    public ZUIComp? ItemUIComp => itemUIComp_ ? itemUIComp_ : itemUIComp_ = GetComponent<ZUIComp>();

    public void RefreshBuffItem(BuffItem buffData)
    {
        if (!BuffTableBase.Rows.TryGetValue(buffData.BuffBaseId, out var row, false))
        {
            setVisable(false);
            return;
        }
        if (buffIconImage_)
            buffIconImage_!.SetImage(row.Icon);
        var hasLayers = buffData.Layer >= FewestLayers;
        if (buffIconLayerLabel_)
            buffIconLayerLabel_!.text = hasLayers ? buffData.Layer.ToString() : "";
        Fade(buffLayerNode_, hasLayers);
        Fade(buffIconMask_, hasLayers && row.BuffType > 0);
        Fade(debuffIconMask_, hasLayers && row.BuffType == 0);
        if (buffDetailName_)
            buffDetailName_!.text = row.Name;
        // Must come before the isPlay_ test, which reads what this call sets. An untimed row
        // passes 0 and so gets a full detail bar and no countdown, whatever Duration holds.
        refreshBuffDetailProgress(buffData.CreateTime, row.TimeRefreshType == Untimed ? 0 : buffData.Duration, row);
        if (isPlay_)
            updateBuffDetailTime();
        else if (buffTimeLabel_)
            buffTimeLabel_!.text = "";
        if (buffIconAlphaTween_)
            buffIconAlphaTween_!.Alpha = highAlpha_;
        setVisable(true);
    }

    public void StopPlay()
    {
        isPlay_ = false;
        setVisable(false);
    }

    protected override void Update()
    {
        if (!isPlay_)
            return;
        // isPlay_ falls one frame after duration_ has reached 0 or less, so bars and label are
        // drawn once more with the final value.
        if (duration_ <= 0)
            isPlay_ = false;
        else
            duration_ -= Time.DeltaTime;
        updateBuffIconAlphaTween();
        updateBuffDetailTime();
        if (buffTableTime_ <= 0)
            return;
        buffIconProgressImage_.Fill(duration_ / buffTableTime_);
        buffDetailProgress_.Fill(duration_ / buffTableTime_);
    }

    /// <summary>Seconds, as the row says; 0 for one that does not end by time.</summary>
    static float getBuffTableTime(BuffTableBase row) => row.DestroyParam is { Length: > 0 } rules && rules[0] is { Length: > 1 } rule && rule[0] == 0 ? rule[1] : 0;

    static void Fade(CanvasGroup? group, bool isShown)
    {
        if (group)
            group!.Alpha = isShown ? 1 : 0;
    }

    void setVisable(bool isShow) => ItemUIComp?.SetVisible(isShow, false);

    void refreshBuffDetailProgress(long createTime, long durationTime, BuffTableBase row)
    {
        var isGood = row.BuffType == Beneficial;
        if (buffDetailProgressImage_ && deBuffDetailProgressImage_)
        {
            buffDetailProgressImage_!.Scenode.SetActive(isGood);
            deBuffDetailProgressImage_!.Scenode.SetActive(!isGood);
            buffDetailProgress_ = isGood ? buffDetailProgressImage_ : deBuffDetailProgressImage_;
        }
        // Only the first rule in DestroyParam counts, and only if it begins with 0: [0, 12] gives
        // 12, [1, 12] gives 0.
        buffTableTime_ = getBuffTableTime(row);
        if (durationTime <= 0)
        {
            isPlay_ = false;
            buffIconProgressImage_.Fill(0);
            buffDetailProgress_.Fill(1);
            return;
        }
        // Milliseconds turn into seconds here. With a duration of 10000, created 4000 ago, 6 s are
        // left; if the row says 8, the full length is raised to 10 and the bar stands at 0.6.
        duration_ = (durationTime - (ZServerTime.Instance.GetServerTime() - createTime)) * Seconds;
        // Some last longer than their row says.
        buffTableTime_ = Math.Max(buffTableTime_, durationTime * Seconds);
        isPlay_ = duration_ > 0;
        buffDetailProgress_.Fill(duration_ / buffTableTime_);
    }

    void updateBuffIconAlphaTween()
    {
        // Time gathers only in the last showFlickerTime_ seconds, because the earlier tests cut
        // the sum off. With 3 and 0.3 the icon switches between the two alphas about ten times.
        if (!buffIconAlphaTween_ || duration_ <= 0 || duration_ > showFlickerTime_ || (alphaTweenTime_ += Time.DeltaTime) < tickAlpha_)
            return;
        alphaTweenTime_ = 0;
        buffIconAlphaTween_!.Alpha = isHightAlpha_ ? lowAlpha_ : highAlpha_;
        isHightAlpha_ = !isHightAlpha_;
    }

    void updateBuffDetailTime()
    {
        if (!buffTimeLabel_)
            return;
        using var text = ZString.CreateStringBuilder();
        // For 75.4 s left, minutes is 1 and seconds 15: Number gives 75.4, Time gives 01:15, and
        // the other types fill the language text with 1 and 15.
        var minutes = (int)(duration_ / SecondsOfMinute);
        var seconds = Math.Max((int)(duration_ - SecondsOfMinute * minutes), 0);
        if (type_ == BarNumberType.Number)
            text.AppendFormat("{0:F1}", Math.Max(duration_, 0));
        else if (type_ == BarNumberType.Time)
            text.AppendFormat("{0:D2}:{1:D2}", Math.Max(minutes, 0), seconds);
        else if (minutes < 1)
            text.AppendFormat(StringPoolManager.Lang("ShowSecond") ?? "{0}", seconds);
        else
            text.AppendFormat(StringPoolManager.Lang("MinuteSecond") ?? "{0}:{1}", minutes, seconds);
        buffTimeLabel_!.SetText(text.AsSpan());
    }
}
