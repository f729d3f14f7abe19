/*
 * Shows a combo number as pictures and plays the clips for its coming and going. PlayEnterAim sets
 * the digits and starts the enter clip; AsyncPlayEndAnim plays the end clip, waits for its length
 * and reports back. Both go through Play, whose counter keeps an old wait from stopping a newer
 * clip.
 */
using Orvex.Utility;
using VeltEngine.Playback;
using ZResource;

namespace Orvex.ZUi;

/// <summary>Counts the blows of a row, one picture for each digit.</summary>
public sealed class ZUICombo : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "Combo";
    public const string SHORT_NAME = "Combo";

    [SerializeField] string numberImgAddr_ = "";
    [SerializeField] AnimPlayer? enterAndEndAnim_;
    [SerializeField] AnimationClip? enterClip_, endClip_;

    // The highest digit first.
    [SerializeField] ZImage[] numberImgs_ = [];
    [SerializeField] ZWidget[] numberWidgets_ = [];

    bool initDirty_;

    /// <summary>Number of the latest play: only that one may be stopped when its time is up.</summary>
    int play;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        foreach (var image in numberImgs_)
            image.Init();
        foreach (var widget in numberWidgets_)
            widget.Init();
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public void ClearAll()
    {
        foreach (var image in numberImgs_)
            image.UnInit();
        foreach (var widget in numberWidgets_)
            widget.UnInit();
    }

    public void PlayEnterAim(int number)
    {
        setComboNumber(number);
        Play(enterClip_);
    }

    /// <param name="onException">Also for a cancelled wait.</param>
    public async VeltTask AsyncPlayEndAnim(uint token, Action? playOver, Action<Exception>? onException)
    {
        Play(endClip_);
        // Taken before the wait, while it is still this call's own number.
        var mine = play;
        try
        {
            // Without an end clip the wait is 0 long, and playOver is still called. What playOver
            // throws also lands in the catch below.
            await ZTaskUtils.Delay(endClip_ ? endClip_!.Length : 0, token);
            playOver?.Invoke();
        }
        catch (Exception e)
        {
            onException?.Invoke(e);
        }
        finally
        {
            // If PlayEnterAim came during the wait, play has moved on, say from 4 to 5, and the
            // enter clip runs on.
            if (mine == play && enterAndEndAnim_)
                enterAndEndAnim_!.Stop();
        }
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    void Play(AnimationClip? clip)
    {
        // Counted even when there is nothing to play, so an earlier wait loses its right to stop
        // the player either way.
        play++;
        if (!enterAndEndAnim_ || !clip)
            return;
        enterAndEndAnim_!.Stop();
        enterAndEndAnim_.Play(clip!).Time = 0;
    }

    void setComboNumber(int number)
    {
        // Zero and negative numbers leave the digits as they were.
        if (number < 1)
            return;
        // Ten places are enough: the largest int, 2147483647, has ten digits, and no sign can
        // occur here.
        Span<char> digits = stackalloc char[10];
        number.TryFormat(digits, out var count);
        // With four widgets, 120 fills the first three with 1, 2 and 0 and hides the fourth.
        // numberImgs_ needs an entry for each digit shown, as both arrays share the index.
        for (var i = 0; i < numberWidgets_.Length; i++)
        {
            var isShown = i < count;
            if (isShown)
                numberImgs_[i].SetImage((ZResAddress)numberImgAddr_ + digits[i].ToString());
            numberWidgets_[i].SetVisible(isShown, true);
        }
    }
}
