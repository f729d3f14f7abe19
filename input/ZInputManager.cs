/*
 * Builds the input services, starts them once their saved data and the device object are loaded,
 * and drives them from Update. InitAsync must have finished before Update does anything; IsReady
 * marks that, and UnInit takes it back. In a frame the devices come first, then polling, the state
 * machine that listens to it, and the actions. Whether input is on is decided by the counters in
 * ZIgnoreMgr; FollowEnabled compares them with wasEnabled_ and ends what is held when input goes
 * off.
 */
using DAraz;
using DAraz.Interface;
using Inputix;
using Orvex.ZGame;
using VeltEngine;
using ZResource;

namespace Orvex.ZInput;

/// <summary>The way from devices to actions: it owns the services on it and runs them once a frame, one after the other.</summary>
public sealed partial class ZInputManager : ZSingleton<ZInputManager>, ILifecycle, IUpdate, IInitAsync, ICharEnterExit
{
    const string INPUTIX_INPUT_MANAGER_ASSET_PC = "ui/tmplets/inputix_input_manager_pc";

    readonly InputSaveLoadService inputSaveLoadService_ = new();
    /// <summary>
    /// Covers the two loads in InitAsync; UnInit gives it back too, in case it is called while they
    /// are under way.
    /// </summary>
    ZCancelSource? zCancelSource_;
    Scenode? inputixManagerGo_;
    /// <summary>
    /// What FollowEnabled saw last, not the present state. It begins as true, so input that is
    /// already off at the first look still gets its reset.
    /// </summary>
    bool wasEnabled_ = true;

    public ZInputManager()
    {
        // The order follows the dependencies: a service is handed to another through its property,
        // which is null until it has been assigned. InputStateMachineService, for one, needs the
        // three built from the configuration before it.
        InputConfigService = new(inputSaveLoadService_);
        InputModifierService = new(InputConfigService);
        InputControlSchemeService = new(InputConfigService);
        InputDeviceService = new(new InputixInputDeviceFactory());
        InputStateMachineService = new(InputModifierService, InputControlSchemeService, InputConfigService);
        InputPollingService = new(InputDeviceService);
        InputActionService = new(InputConfigService, InputControlSchemeService, InputModifierService, InputStateMachineService);
        InputActionKeybindingService = new(InputConfigService, InputModifierService, InputDeviceService);
        InputDeviceWatcher = new(InputDeviceService);
    }

    public InputConfigService InputConfigService { get; }
    public InputModifierService InputModifierService { get; }
    public InputControlSchemeService InputControlSchemeService { get; }
    public InputDeviceService InputDeviceService { get; }
    public InputPollingService InputPollingService { get; }
    public InputActionService InputActionService { get; }
    public InputActionKeybindingService InputActionKeybindingService { get; }
    public InputDeviceWatcher InputDeviceWatcher { get; }
    public InputStateMachineService InputStateMachineService { get; }

    /// <summary>Keeps the devices running; null before they do.</summary>
    public InputixManager? InputixInputManager { get; private set; }

    /// <summary>All that the player does reaches the actions.</summary>
    public bool IsReady { get; private set; }

    /// <summary>Nobody has switched input off.</summary>
    public bool Enabled => !ZIgnoreMgr.Instance.IsIgnore(EIgnoreType.InputMgrEnable, 0);

    public EInputDeviceType InputDeviceType => InputDeviceService.DeviceType;
    public EGamepadType GamepadType => InputDeviceService.GamepadType;

    public void Init() { }

    public async VeltTask InitAsync()
    {
        // A source left from an earlier start is given back before a new one is rented.
        ZCancelSource.Return(ref zCancelSource_);
        var source = zCancelSource_ = ZCancelSource.Rent();
        await inputSaveLoadService_.AsyncLoadDefault(source);
        // If there is no instance the exception leaves IsReady false, none of the services below
        // is started, and Update keeps returning at once.
        inputixManagerGo_ = await ZResLoader.Instance.CreateInstanceAsync(INPUTIX_INPUT_MANAGER_ASSET_PC, source.CreateToken())
            ?? throw new InvalidDataException("Not Find Inputix Input Manager Asset");
        InputixInputManager = inputixManagerGo_.GetComponent<InputixManager>();
        VeltObject.DontDestroyOnLoad(inputixManagerGo_);
        await VeltTask.NextFrame();
        ZCancelSource.Return(ref zCancelSource_);

        // It hears of the keyboard and the mouse too.
        InputDeviceWatcher.Init();
        InputDeviceService.Init();
        InputConfigService.Init();
        InputControlSchemeService.Init();
        InputPollingService.Init();
        // The state machine hears of keys and axes only through these two registrations; without
        // them polling would run and nothing would reach it.
        InputPollingService.AddKeyListener(InputStateMachineService);
        InputPollingService.AddAxisListener(InputStateMachineService);
        InputStateMachineService.Init();
        InputActionService.Init();
        InputDeviceService.SetGamepadDeviceMatchRule(inputixManagerGo_.GetComponent<GamepadMatchRule>());
        ZJoystickManager.Instance.SetGamepadAdapter(new InputixGenericGamepadAdapter(InputDeviceService));
        // New keys know nothing of what was held by the old ones.
        InputConfigService.ConfigChanged += onConfigChanged;
        // Set before the event is fired, so that whoever hears InputReady already finds the
        // manager ready.
        IsReady = true;
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputReady);
    }

    public void Update(float deltaTime)
    {
        if (!IsReady || !InputixDevices.IsReady)
            return;
        // Asked again in each frame, since the counters in ZIgnoreMgr can also change without a
        // call to EnableInput.
        FollowEnabled();
        InputDeviceService.Update(deltaTime);
        // Switched-off input stops polling, states and actions, but devices are still followed and
        // key binding still runs, so a key can be rebound while the game itself gets no input. The
        // order inside matters: each step works on what the one before it found in this frame.
        if (wasEnabled_)
        {
            InputPollingService.Update(deltaTime);
            InputStateMachineService.Update(deltaTime);
            InputActionService.Update(deltaTime);
        }
        InputActionKeybindingService.Update(deltaTime);
        // The field is read anew because a callback of the key binding may have called EnableInput
        // since the check above.
        if (wasEnabled_)
            InputDeviceWatcher.Update(deltaTime);
    }

    public void OnCharEnter() => InputConfigService.Load();

    public void OnCharExit() { }

    public void UnInit()
    {
        // Comes before the check of IsReady, as a start that has not finished has a source to give
        // back but no services to stop.
        ZCancelSource.Return(ref zCancelSource_);
        if (!IsReady)
            return;
        // From here on Update returns early, so no service is driven while it is being taken down.
        // The listeners on top go before the devices they read, and the device object goes last.
        IsReady = false;
        ZJoystickManager.Instance.SetGamepadAdapter(null);
        InputConfigService.ConfigChanged -= onConfigChanged;
        InputDeviceWatcher.UnInit();
        InputActionKeybindingService.StopListening();
        InputActionService.UnInit();
        InputStateMachineService.UnInit();
        InputPollingService.UnInit();
        InputControlSchemeService.UnInit();
        InputDeviceService.UnInit();
        ZResLoader.Instance.ReleaseInstance(ref inputixManagerGo_);
    }

    /// <summary>Each source that switches input off has to switch it on as often.</summary>
    public void EnableInput(bool enable, EInputMgrEableSource source)
    {
        // Switching off adds 1 and switching on takes 1 away: off, off, on from one source leaves
        // 1, and input stays off.
        ZIgnoreMgr.Instance.AddIgnore(EIgnoreType.InputMgrEnable, 0, (int)source, enable ? -1 : 1, 1002);
        FollowEnabled();
    }

    /// <summary>Whatever is held ends with the input; what is still held when it comes back has to be pressed again.</summary>
    void FollowEnabled()
    {
        if (wasEnabled_ == Enabled)
            return;
        // Reached only on a change, so the flag can simply be flipped. Coming back needs no reset;
        // going off ends the held input once, however many sources follow.
        wasEnabled_ = !wasEnabled_;
        if (wasEnabled_)
            return;
        PlayerInputController.Instance.ResetInput();
        InputActionService.RestAllActionStates(false);
    }

    static void onConfigChanged(InputConfigChangeType changeType) => PlayerInputController.Instance.ResetInput();
}
