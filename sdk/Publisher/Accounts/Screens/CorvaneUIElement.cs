using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>A dialog of the publisher's. <see cref="CorvaneUIManager"/> lays them over each other.</summary>
public abstract class CorvaneUIElement : CorvaneUIBase
{
    const float transitionDurationTime = 0.1f;

    bool animationLaunched;

    /// <summary>What the opener wants of it. There before its start.</summary>
    public IReadOnlyDictionary<string, object?> Extra { get; internal set; } = new Dictionary<string, object?>();

    /// <summary>Hears how it went: a result of the <see cref="CorvaneUIManager"/>, and what belongs to it.</summary>
    public event Action<int, object?>? Callback;

    public virtual void OnCallback(int code, object? data) => Callback?.Invoke(code, data);

    public void ClearCallback() => Callback = null;

    // Each tells how many seconds it takes.
    public virtual float DoPauseAnimation() => 0;

    public virtual float DoResumeAnimation() => 0;

    public virtual float DoExitAnimation()
    {
        Fade(isIn: false).Forget();
        return transitionDurationTime;
    }

    public virtual float DoEnterAnimation()
    {
        Fade(isIn: true).Forget();
        return transitionDurationTime;
    }

    /// <summary>After the last one comes the first again.</summary>
    internal void SelectNextField()
    {
        List<SdfInputField> fields = [];
        GetComponentsInChildren(includeInactive: false, fields);
        if (fields.Count > 0)
            fields[(fields.FindIndex(field => field.IsFocused) + 1) % fields.Count].Select();
    }

    protected T? Given<T>(string key) => Extra.GetValueOrDefault(key) is T value ? value : default;

    protected void Title(string key) => Transform.Find("box/title")!.GetComponent<SdfText>()!.text = CorvaneLangueUtil.GetLangStr(key);

    /// <summary>What a button says and does.</summary>
    protected static void Set(Button button, string? textKey, Action onTap)
    {
        if (textKey != null)
            Label(button, CorvaneLangueUtil.GetLangStr(textKey));
        button.OnClick.AddListener(() => onTap());
    }

    protected static void Label(Button button, string text) => button.GetComponentInChildren<SdfText>(includeInactive: true)!.text = text;

    async VeltTask Fade(bool isIn)
    {
        if (animationLaunched)
            return;
        animationLaunched = true;
        var group = GetComponent<CanvasGroup>() ?? Scenode.AddComponent<CanvasGroup>();
        for (var start = Time.NowDouble; this;)
        {
            var done = Mathf.Clamp01((float)(Time.NowDouble - start) / transitionDurationTime);
            group.Alpha = isIn ? done : 1 - done;
            if (done >= 1)
                break;
            await VeltTask.NextFrame();
        }
        animationLaunched = false;
    }
}
