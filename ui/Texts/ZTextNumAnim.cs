/*
 * Counts a whole number up or down in the ZSdftText of the same object. SetIntNumTextAnim stores
 * target, format and starting number, Update shows the numbers between, and Finish ends the count
 * on the exact target. SetNumTextWithNoAnim goes straight to Finish. Show writes each number and
 * keeps it in currentNumber_, from which the next count starts.
 */
using Cysharp.Text;

namespace Orvex.ZUi;

/// <summary>Lets the number in the text beside it run up or down to a new one.</summary>
public sealed class ZTextNumAnim : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZTextNumAnim";
    public const string SHORT_NAME = "LabNumAnim";

    const int None = -1;

    [SerializeField] float animDurationTime_ = 3;

    ZSdftText? text_;
    int targetNum_ = None, currentNumber_ = None, start;
    string format = "{0}";
    float elapsed;
    bool isInitialized_, isCounting;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() => isInitialized_ = true;

    public void UnInit()
    {
        if (!isInitialized_)
            return;
        isInitialized_ = false;
        ClearAll();
    }

    /// <summary>
    /// The text keeps its last number, but the next count starts from 0, and the same target is
    /// accepted again.
    /// </summary>
    public void ClearAll() => (isCounting, targetNum_, currentNumber_) = (false, None, None);

    /// <param name="targetNum">A negative number changes nothing.</param>
    /// <param name="format">As in "{0} gold".</param>
    public void SetIntNumTextAnim(int targetNum, string format)
    {
        // A target already set is ignored even if the format differs.
        if (targetNum < 0 || targetNum == targetNum_)
            return;
        (targetNum_, this.format, start, elapsed, isCounting) = (targetNum, format, Math.Max(currentNumber_, 0), 0, true);
        // Update doesn't run on an inactive component, so the target is shown at once.
        if (!IsActiveAndEnabled)
            Finish();
    }

    /// <inheritdoc cref="SetIntNumTextAnim"/>
    public void SetNumTextWithNoAnim(int targetNum, string format)
    {
        (targetNum_, this.format) = (targetNum, format);
        Finish();
    }

    protected override void Awake() => Init();

    protected override void Update()
    {
        if (!isCounting)
            return;
        // Checked before time is added, so a duration of 0 finishes here and never reaches the
        // division below.
        if (elapsed >= animDurationTime_ || start == targetNum_)
        {
            Finish();
            return;
        }
        elapsed += Time.DeltaTime;
        // The cast drops the fraction: from 10 to 15, half the time gives 10 + 2 = 12.
        Show(start + (int)(Mathf.Clamp01(elapsed / animDurationTime_) * (targetNum_ - start)));
    }

    /// <summary>Nobody waits for the rest of the count.</summary>
    protected override void OnDisable()
    {
        if (isCounting)
            Finish();
    }

    protected override void OnDestroy() => UnInit();

    void Finish()
    {
        isCounting = false;
        Show(targetNum_);
    }

    void Show(int number)
    {
        // Kept even if there is no text to write to.
        currentNumber_ = number;
        if (!text_)
            text_ = GetComponent<ZSdftText>();
        if (!text_)
            return;
        using var shown = ZString.CreateStringBuilder();
        shown.AppendFormat(format, number);
        text_!.SetText(shown.AsSpan());
    }
}
