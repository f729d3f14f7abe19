/*
 * The window around all dialogs: it passes Escape and Tab to the dialog stack and owns the one
 * toast, which is a button that is switched on and off.
 */
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Holds the dialogs over all that the game shows, from scene to scene.</summary>
public sealed class CorvaneContainerWindow : CorvaneUIElement
{
    const int SmallScreen = 1080;

    [SerializeField] Button toastBt = null!;
    [SerializeField] SdfText toastText = null!;

    internal CorvaneUIAnimator Animator => GetComponent<CorvaneUIAnimator>()!;

    protected override void Awake()
    {
        // On small screens letters stay readable.
        GetComponent<CanvasScaler>()!.Mode = Screen.Height > SmallScreen ? ScaleMode.ScaleWithScreenSize : ScaleMode.ConstantPixelSize;
        toastBt.Scenode.SetActive(false);
    }

    protected override void Update()
    {
        if (Input.GetKeyDown(KeyCode.Escape))
            CorvaneUIManager.GoBack();
        // The last element is the top dialog; with none open the pattern does not match and Tab
        // does nothing.
        if (Input.GetKeyDown(KeyCode.Tab) && CorvaneUIManager.Elements is [.., var top])
            top.SelectNextField();
    }

    internal void ShowToast(string msg)
    {
        toastText.text = msg;
        // Moved behind its siblings in order, so that it is drawn over dialogs added since the
        // last toast.
        toastBt.Transform.SetAsLastSibling();
        toastBt.Scenode.SetActive(true);
    }

    /// <summary>Empty while none is shown.</summary>
    internal string Toast => toastBt.Scenode.ActiveSelf ? toastText.text : "";

    internal void HideToast() => toastBt.Scenode.SetActive(false);
}
