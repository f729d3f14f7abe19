/*
 * Types a text out with a tween that writes its parts into text. DoTextByPreSec turns a speed into
 * a duration and hands over to DoTextAnimByDuration, which kills a running tween before starting
 * its own. tween_ holds the current tween and becomes null when that is killed.
 */
using Orvex.ZGame;
using VeltEngine.Lua;
using VeltEngine.Motween;

namespace Orvex.ZUi;

// A text that appears character by character.
partial class ZText
{
    /// <summary>Characters a second for whoever names no speed.</summary>
    const float CommonSpeed = 5;

    Tween? tween_;
    ZVeltEvent? typerCompleteEvent_;

    public Tween? Tween => tween_;

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddTyperCompleteListener(LuaFunction? func, bool clear = true) => (typerCompleteEvent_ ??= new()).AddListener(func, clear);

    public void SetTyperTimeScale(float scale)
    {
        // The scale goes to the present tween only and isn't kept for later ones.
        if (tween_ != null)
            tween_.TimeScale = scale;
    }

    /// <param name="scrambleChars">Stand for characters to come, with <see cref="ScrambleMode.Custom"/>.</param>
    public void DoTextAnimByDuration(string endValue, float duration, bool richTextEnabled = true, ScrambleMode scrambleMode = ScrambleMode.None, string? scrambleChars = null)
    {
        // An empty text changes nothing: a running tween goes on.
        if (string.IsNullOrEmpty(endValue))
            return;
        // Has to come before the new tween is stored, since the old one's OnKill sets tween_ to
        // null.
        tween_?.Kill();
        text = "";
        var tween = Tweens.Text(written => text = written, WithColors(endValue), duration, richTextEnabled, scrambleMode, scrambleChars).SetEase(EaseKind.Linear).SetTarget(this);
        tween.OnComplete = () => typerCompleteEvent_?.Invoke();
        tween.OnKill = () => tween_ = null;
        tween_ = tween;
    }

    public void DoTextByPreSec(string endValue, float preSecCount, bool richTextEnabled = true, ScrambleMode scrambleMode = ScrambleMode.None, string? scrambleChars = null)
    {
        // A negative speed means CommonSpeed, so 20 characters at -1 take 4 seconds; 0 gives a
        // duration of 0 instead of a division by zero.
        var speed = preSecCount < 0 ? CommonSpeed : preSecCount;
        DoTextAnimByDuration(endValue, speed == 0 ? 0 : CountCharacters(endValue, richTextEnabled) / speed, richTextEnabled, scrambleMode, scrambleChars);
    }
}
