using VeltEngine;
using VeltEngine.EventSystems;

namespace COM.Corvane.PC;

/// <summary>Opens and closes the publisher's dialogs; the latest lies on top.</summary>
public static class CorvaneUIManager
{
    public const int RESULT_FAILED = -1, RESULT_SUCCESS = 0, RESULT_BACK = 1, RESULT_CLOSE = 2;

    const string Templates = "tmplets/";
    const float ToastSeconds = 1.5f;

    static readonly List<CorvaneUIElement> uiElements = [];
    static CorvaneContainerWindow? container;
    static int toasts, lastToast;

    internal static IReadOnlyList<CorvaneUIElement> Elements => uiElements;

    internal static string Toast => container ? container!.Toast : "";

    internal static bool HasOverlay => container;

    /// <summary>Each kind of dialog has a template of the same name.</summary>
    public static T? ShowUI<T>(Dictionary<string, object?>? configs = null, Action<int, object?>? callback = null) where T : CorvaneUIElement
    {
        var name = typeof(T).Name;
        if (BuiltIn.Load<Scenode>(Templates + name) is not { } template)
        {
            CorvaneDeviceUtil.LogError($"没找到 tmplet named： \"{name}\"");
            return null;
        }
        // The engine may have ended and begun anew.
        uiElements.RemoveAll(gone => !gone);
        var element = VeltObject.Instantiate(template, Container().Transform).GetComponent<T>()!;
        element.Scenode.Name = name;
        if (configs != null)
            element.Extra = configs;
        element.Callback += callback;
        var below = uiElements.LastOrDefault();
        uiElements.Add(element);
        // Nobody types on in what lies below.
        EventSystem.Current?.SetSelected(null);
        element.OnEnter();
        Container().Animator.DoEnterAnimation(below, element, null);
        return element;
    }

    public static void Dismiss()
    {
        if (uiElements.Count == 0)
            CorvaneDeviceUtil.LogError("没有 UIElement 子类可处理.");
        else
            Close([uiElements[^1]]);
    }

    /// <summary>Only when it is the one on top.</summary>
    public static void Dismiss(string targetName)
    {
        if (uiElements.Count > 0 && uiElements[^1].Scenode.Name != targetName)
            CorvaneDeviceUtil.LogError("没找到 UIElement 子类: " + targetName);
        else
            Dismiss();
    }

    /// <summary>What is opened from now on stays.</summary>
    public static void DismissAll() => Close([.. uiElements]);

    public static void ShowLoading() => ShowUI<CorvaneLoadingView>();

    /// <summary>Wherever it lies: a question may have come over it.</summary>
    public static void DismissLoading()
    {
        if (uiElements.FindLast(element => element is CorvaneLoadingView) is { } loading)
            Close([loading]);
    }

    public static void ShowToast(string msg)
    {
        Container().ShowToast(msg);
        toasts++;
        var own = ++lastToast;
        Container().Animator.BlockForSecond(ToastSeconds, () =>
        {
            toasts--;
            // A newer one stays as long.
            if (own == lastToast && container)
                container!.HideToast();
            CloseWhenEmpty();
        });
    }

    public static void ShowToastLanKey(string lanKey) => ShowToast(CorvaneLangueUtil.GetLangStr(lanKey));
    public static void ShowToast(int code, string defaultMsg) => ShowToast(CorvaneLangueUtil.GetCodeStr(code.ToString(), defaultMsg));

    /// <summary>The player wants to leave the dialog on top. He has to wait for the answer to a request.</summary>
    internal static void GoBack()
    {
        if (uiElements is not [.., not CorvaneLoadingView and var left])
            return;
        Dismiss();
        left.OnCallback(RESULT_BACK, null);
    }

    static CorvaneContainerWindow Container()
    {
        if (container)
            return container!;
        container = VeltObject.Instantiate(BuiltIn.Load<Scenode>(Templates + nameof(CorvaneContainerWindow))!).GetComponent<CorvaneContainerWindow>()!;
        VeltObject.DontDestroyOnLoad(container.Scenode);
        container.OnEnter();
        container.Animator.DoEnterAnimation(null, container, null);
        return container;
    }

    static void Close(CorvaneUIElement[] closing)
    {
        var top = uiElements.LastOrDefault();
        uiElements.RemoveAll(closing.Contains);
        var next = uiElements.LastOrDefault() is { } left && left != top ? left : null;
        next?.OnResume();
        foreach (var element in closing)
            if (element)
                Container().Animator.DoExitAnimation(element, next, () =>
                {
                    if (element)
                        element.OnExit();
                    CloseWhenEmpty();
                });
    }

    static void CloseWhenEmpty()
    {
        if (uiElements.Count > 0 || toasts > 0 || !container)
            return;
        var closing = container!;
        container = null;
        closing.Animator.DoExitAnimation(closing, null, () =>
        {
            if (closing)
                closing.OnExit();
        });
    }
}
