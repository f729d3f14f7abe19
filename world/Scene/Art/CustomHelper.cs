using Orvex.Core;
using VeltEngine;
using VeltEngine.UI;

namespace Orvex.ZGame;

/// <summary>A panel for developers, which comes when both mouse buttons are held and the pointer draws rings. Players have none.</summary>
public sealed class CustomHelper : VeltBehaviour
{
    const string PictureSettings = "zrp_setting";
    const int Rings = 3;

    public Scenode? Root;
    public Button? CloseBtn, Func1Btn, Func2Btn, Func3Btn;
    public RectTransform? RunPanel;
    readonly LoopGesture gesture = new(Rings);

    /// <summary>Opens a view into the running game, where the program has one.</summary>
    public static Action? ShowInspector { get; set; }

    public bool IsVisible { get; private set; }

    protected override void Awake()
    {
        Show(false);
        CloseBtn?.OnClick.AddListener(() => Show(false));
        Func1Btn?.OnClick.AddListener(() => Leave(() => CallLuaBridge.OpenUI(PictureSettings)));
        Func2Btn?.OnClick.AddListener(() => Leave(ShowInspector));
        Func3Btn?.OnClick.AddListener(() => Leave(() => RunPanel?.Scenode.SetActive(true)));
    }

    protected override void Update()
    {
        if (GameContext.IsOfficalVersion || IsVisible)
            return;
        if (!Input.GetMouseButton(0) || !Input.GetMouseButton(1))
            gesture.Reset();
        else if (gesture.Draw(Input.MousePosition, Screen.Width + Screen.Height))
            Show(true);
    }

    void Leave(Action? what)
    {
        what?.Invoke();
        Show(false);
    }

    void Show(bool visible)
    {
        IsVisible = visible;
        gesture.Reset();
        Root?.SetActive(visible);
    }
}
