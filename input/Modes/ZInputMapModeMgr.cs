using DAraz;
using DAraz.Interface;

namespace Orvex.ZInput;

/// <summary>What the player's input drives now: the character, a screen, a camera in the hand. Each has its own scheme of bindings.</summary>
public sealed class ZInputMapModeMgr : ZSingleton<ZInputMapModeMgr>, ILifecycle
{
    /// <summary>Modes to come back to, the oldest first.</summary>
    readonly Queue<EInputMode> inputModes = [];

    /// <summary>What playing comes back to.</summary>
    public EInputMode GamePlayDefaultMode { get; set; } = EInputMode.Player;

    public EInputMode InputMode { get; set; }

    public void Init() => GamePlayDefaultMode = EInputMode.Player;

    public void UnInit() { }

    /// <summary>For a while, until <see cref="ExitInputMode"/>.</summary>
    public void EnterInputMode(EInputMode inputMode)
    {
        if (inputMode == InputMode)
            return;
        inputModes.Enqueue(InputMode);
        ChangeInputMode(inputMode, false);
    }

    public void ExitInputMode()
    {
        if (inputModes.TryDequeue(out var mode))
            ChangeInputMode(mode, false);
    }

    public void ClearInputMode(EInputMode inputMode)
    {
        inputModes.Clear();
        ChangeInputMode(inputMode, false);
    }

    public void ChangeInputMode(EInputMode inputMode, bool isForce)
    {
        var manager = ZInputManager.Instance;
        if (!manager.IsReady || inputMode == InputMode && !isForce)
            return;
        // Whoever hears of a press has to hear of its end, which the new scheme may not know.
        PlayerInputController.Instance.ResetInput();
        InputMode = inputMode;
        for (var mode = EInputMode.Default; mode <= EInputMode.Fishing; mode++)
            manager.InputControlSchemeService.EnableScheme(SchemeOf(mode), mode == inputMode);
        manager.InputActionService.RestAllActionStates(true);
    }

    static int SchemeOf(EInputMode mode) => mode == EInputMode.Default ? InputControlSchemeIds.Default : (int)mode;
}
