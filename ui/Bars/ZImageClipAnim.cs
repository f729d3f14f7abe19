/*
 * Brings the fill of one or two images to a target, at once or over time. SetFilled works out the
 * pace and the end time, Update moves by that pace until then, and Show writes the images.
 * curProgress_ holds what was last shown, so a new target starts from there even in the middle of
 * a move.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>Moves how full its image is at an even speed, or faster where that would take too long.</summary>
public sealed class ZImageClipAnim : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZImgClipAnim";
    public const string SHORT_NAME = "ImgClipAnim";

    [SerializeField] float speed_ = 5;
    [SerializeField] float maxEndTime = 1;
    [SerializeField] Image? filledImage_, image_;

    bool initDirty_;
    bool isPlaying_;
    float target_, curProgress_, endPlayTime;

    /// <summary>Change in a second, with its direction.</summary>
    float pace;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        if (speed_ <= 0)
            speed_ = 1;
    }

    /// <summary>
    /// With target_ set back, a later request for the same target passes the check in SetFilled.
    /// </summary>
    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        // What was cut short never came to its target.
        (isPlaying_, target_) = (false, curProgress_);
    }

    public void ClearAll() { }

    public float GetSpeed() => speed_;

    /// <summary>
    /// A running move keeps its pace; the next animated SetFilled uses the new speed.
    /// </summary>
    public void SetSpeed(float speed) => speed_ = speed;

    public void SetFilled(float target, bool isPlayAnim)
    {
        // A repeated target does not restart the move. 0 is let through because target_ also
        // starts at 0, and the first request must still reach the image.
        if (target != 0 && Mathf.Approximately(target, target_))
            return;
        target_ = target;
        isPlaying_ = isPlayAnim;
        if (!isPlayAnim)
        {
            Show(target);
            return;
        }
        // From 0 to 1 at speed 5 takes 0.2 seconds. At speed 0.5 it would take 2, so a maxEndTime
        // of 1 cuts the time and the pace becomes 1.
        var time = Math.Min(Math.Abs((target - curProgress_) / speed_), maxEndTime);
        pace = time > 0 ? (target - curProgress_) / time : 0;
        endPlayTime = Time.Now + time;
    }

    protected override void Awake()
    {
        if (!filledImage_ && !image_)
            image_ = GetComponent<Image>();
        Init();
    }

    protected override void Update()
    {
        if (!isPlaying_)
            return;
        // The first frame after the end shows target_ itself, so the sum of the steps need not hit
        // it exactly.
        isPlaying_ = Time.Now <= endPlayTime;
        Show(isPlaying_ ? curProgress_ + pace * Time.DeltaTime : target_);
    }

    protected override void OnDestroy() => UnInit();

    void Show(float progress)
    {
        curProgress_ = progress;
        if (filledImage_)
            filledImage_!.FillAmount = progress;
        if (image_)
            image_!.FillAmount = progress;
    }
}
