/*
 * Starts the game's input managers on compiled tables, plugs in a gamepad, and lets tests push raw
 * events and read what the world was told. Pushed events wait in the engine's queue until Frame
 * steps the engine and then updates the managers; Pass repeats Frame for a span of time. Handlers
 * registered by Hear add world events to Heard. The managers are singletons, so a Desk has to be
 * disposed before the next one is made.
 */
using Data.Tests;
using Halvor.Table.Compiler;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZInput;
using Tiderun;
using VeltEngine;
using World.Tests.Bodies;
using World.Tests.Movement;

namespace World.Tests.Inputs;

/// <summary>A player in front of a keyboard, a mouse and a gamepad. All of it goes through the engine's queue of events.</summary>
sealed class Desk : IDisposable
{
    public const int Pad = 5;

    readonly RunningLoader loader = new();
    /// <summary>
    /// Kept so that Dispose can unregister the very handlers that Hear registered.
    /// </summary>
    readonly List<(EEventLocalType Type, IEventHandler Handler)> handlers = [];

    public Desk()
    {
        var tables = new TableFiles();
        // A table without a JSON file is still added, compiled from null, so each name in
        // TextTable.Names has an entry.
        foreach (var name in TextTable.Names)
            tables.Add(name + TextTable.Suffix(name), TextTable.Compile(name, BodyStage.PathOfContent($"tables/{name}.json") is var file && File.Exists(file) ? File.ReadAllText(file) : null));
        TableInitUtility.Instance.Init();
        TableInitUtility.Instance.InitAsync();
        GlobalBroker.SetProvider(new Unheard());
        GameFiles.Source = new PackedFiles();
        LocalUserDataManager.Init();
        GameContext.ChooseScreens();
        LocalUserDataManager.InitAccountLocalUserData("hands");
        LocalUserDataManager.InitCharacterLocalUserData(1);
        // The handlers are in place before the managers start; what they hear during the start is
        // dropped by the Clear at the end.
        Hear<Vector2>(EEventLocalType.InputMove);
        Hear<bool>(EEventLocalType.InputJump);
        Hear<bool>(EEventLocalType.InputDash);
        Hear<Vector2>(EEventLocalType.InputRotation);
        Hear<float>(EEventLocalType.InputZoom);
        Player.Init();
        ZMouseManager.Instance.Init();
        ZTouchManager.Instance.Init();
        ZInputMapModeMgr.Instance.Init();
        // Whatever earlier tests held.
        Push(new(InputKind.FocusLost, 0, 0, 0, 0));
        loader.Finish(Manager.InitAsync());
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputUIEventSystemReady);
        Push(new(InputKind.PadAdded, Pad, 0, 0, 0, "Xbox pad"));
        Player.OnStageChange(true);
        // Gives the gamepad just plugged in time to be taken up; tests that add one later wait as
        // long.
        Pass(0.6f);
        Heard.Clear();
    }

    public static ZInputManager Manager => ZInputManager.Instance;
    public static PlayerInputController Player => PlayerInputController.Instance;

    /// <summary>What the world was told, in order.</summary>
    public List<(EEventLocalType Type, object Value)> Heard { get; } = [];

    /// <summary>
    /// Lazy: it reads Heard when it is enumerated, so a result kept over a Clear has lost the
    /// earlier values.
    /// </summary>
    public IEnumerable<object> HeardOf(EEventLocalType type) => Heard.Where(heard => heard.Type == type).Select(heard => heard.Value);

    public static void Push(InputEvent e) => Input.Push(e);

    public static void Key(KeyCode key, bool isDown) => Push(new(isDown ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)key, 0, 0));

    /// <param name="element">of the gamepad template</param>
    public static void PadButton(int element, bool isDown) => Push(new(InputKind.PadButton, Pad, element, isDown ? 1 : 0, 0));

    public static void PadAxis(int element, float value) => Push(new(InputKind.PadAxis, Pad, element, value, 0));

    public void Frame(float seconds = 0.02f)
    {
        // The step comes first because it hands on the queued events and sets the time that the
        // managers are then given.
        EngineHost.Step(seconds);
        Manager.Update(Time.DeltaTime);
        Player.Update(Time.DeltaTime);
        ZMouseManager.Instance.Update(Time.DeltaTime);
        ZTouchManager.Instance.Update(Time.DeltaTime);
    }

    public void Pass(float seconds)
    {
        // Frames are whole, so the time may overshoot by part of a frame; zero or less runs none.
        for (var end = Time.Now + seconds; Time.Now < end;)
            Frame();
    }

    public void Dispose()
    {
        Player.OnStageChange(false);
        Player.UnInit();
        ZMouseManager.Instance.UnInit();
        ZTouchManager.Instance.UnInit();
        Manager.UnInit();
        foreach (var (type, handler) in handlers)
            ZWorld.Instance.UnregWorldEvent(type, handler);
        Cursor.LockState = CursorLock.None;
        // The next Desk opens the same account and character, so a key bound in this test must not
        // be found there.
        LocalUserDataManager.ClearAll();
        LocalUserDataManager.UnInit();
        loader.Dispose();
    }

    void Hear<T>(EEventLocalType type) where T : notnull
    {
        var handler = new ZEventHandler<T>(value => Heard.Add((type, value)));
        ZWorld.Instance.RegWorldEvent(type, handler);
        handlers.Add((type, handler));
    }
}
