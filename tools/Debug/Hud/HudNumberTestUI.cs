/*
 * Draws a test panel for plates and damage numbers and drives the managers they need. OpenScene
 * builds camera, player and anchor and links them with the panel; Awake then starts initConfig,
 * and nothing is drawn or updated until that sets isReady. OnGui changes the fields, from which
 * Update spawns numbers through hudTestPlayer, while LateUpdate moves the HUD manager on. For
 * plates, showHud fills the switches that GetShow answers from.
 */
using System.Globalization;
using Orvex.Core;
using Orvex.Development;
using Orvex.Module;
using Orvex.Physx;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.UI.Immediate;
using ZResource;

namespace Orvex.Hud.Test;

/// <summary>Shows every plate and every number that there is, as its switches say.</summary>
public sealed class HudNumberTestUI : GuiBehaviour
{
    static readonly string[] HudTypeNames = ["Npc", "Monster", "Char", "Collection", "SceneObj"];

    /// <summary>
    /// Filled by showHud with the elements of the plate shown last; a missing key counts as on.
    /// </summary>
    readonly Dictionary<EHudTitleType, bool> toggleList_ = [];
    Vector2 scrollPos;
    bool isReady, isShow_;
    /// <summary>
    /// Time left until the next number while looping. It starts at 0, so the first one comes
    /// without waiting.
    /// </summary>
    float time_;
    int kind;
    EHudNumberEffectType numberType = EHudNumberEffectType.EPhysicalDamage;
    EDamageHudType subType;
    bool isBlock, isLuck, isLoop;
    /// <summary>
    /// Kept as typed and only parsed when used, so that half-written input does not disturb the
    /// field.
    /// </summary>
    string count = "", number = "", minFrame = "", maxFrame = "", delta = "0.3";

    public HudTestPlayer? hudTestPlayer;

    /// <summary>Numbers instead of plates.</summary>
    public bool FunToggle;

    public static void OpenScene()
    {
        var camera = DevelopmentScene.AddCamera(new(0, 1, -6));
        var player = Shapes.Make(ShapeKind.Cylinder);
        player.Transform.LocalScale = new(0.5f, 0.8f, 0.5f);
        var anchor = new Scenode("anchor");
        anchor.Transform.Position = new(0, 1, 0);
        var panel = new Scenode("panel").AddComponent<HudNumberTestUI>();
        panel.hudTestPlayer = player.AddComponent<HudTestPlayer>();
        (panel.hudTestPlayer.Data, panel.hudTestPlayer.CameraTransform, panel.hudTestPlayer.hudTran_) = (panel, camera.Transform, anchor.Transform);
        // Rows that the sample tables have.
        (panel.hudTestPlayer.monsterId, panel.hudTestPlayer.npcId, panel.hudTestPlayer.collectId) = (4, 1, 1);
    }

    /// <summary>Elements without a switch are always wanted.</summary>
    public bool GetShow(EHudTitleType type) => toggleList_.GetValueOrDefault(type, true);

    /// <summary>
    /// Nobody waits for the task, which is why the other callbacks check isReady.
    /// </summary>
    protected override void Awake() => initConfig().Forget();

    async VeltTask initConfig()
    {
        await DevelopmentScene.Prepare();
        GameContext.IsHudTest = true;
        HudMgr.Instance.Init();
        StringPoolManager.Instance.Init();
        GamePhysics.Instance.Init();
        await HudMgr.Instance.InitAsync();
        ZCurveMgr.Instance.Init();
        await ZGameConfig.Instance.InitAsync();
        // Comes last, because Update, LateUpdate and OnGui use what was prepared above.
        isReady = true;
    }

    protected override void OnDestroy()
    {
        // The flag is static and would outlast this panel.
        GameContext.IsHudTest = false;
        HudMgr.Instance.UnInit();
        ZResLoader.Instance.UnInit();
        StringPoolManager.Instance.UnInit();
        ZGameConfig.Instance.UnInit();
    }

    protected override void Update()
    {
        if (!isReady || !FunToggle || !isShow_)
            return;
        if (!isLoop)
        {
            showNumber();
            // A single number is done at once, so the button reads "Show" again.
            isShow_ = false;
        }
        else if ((time_ -= Time.DeltaTime) < 0)
        {
            showNumber();
            // Read anew after each number, so a changed interval holds from the next one on. Text
            // that is no number gives 0, and then a number comes in nearly every frame.
            time_ = float.TryParse(delta, CultureInfo.InvariantCulture, out var interval) ? interval : 0;
        }
    }

    protected override void LateUpdate()
    {
        if (isReady)
            HudMgr.Instance.LateUpdate(Time.DeltaTime);
    }

    protected override void OnGui(Gui gui)
    {
        // The methods called from here rely on this check when they use hudTestPlayer without one
        // of their own.
        if (!isReady || !hudTestPlayer)
            return;
        using var area = gui.Area(new Rect(10, 10, 330, Gui.ScreenSize.Y - 20), gui.Skin.Window);
        using var view = gui.Scroll(ref scrollPos);
        // Acts only on a change; otherwise the entity would be reset on each draw while numbers
        // are on.
        if (gui.Toggle(FunToggle, "Numbers") != FunToggle)
            funToggle(!FunToggle);
        if (FunToggle)
            DrawNumbers(gui);
        else
            DrawEntity(gui);
    }

    void DrawEntity(Gui gui)
    {
        kind = Choose(gui, HudTypeNames[kind], kind, HudTypeNames.Length);
        if (gui.Button("Show"))
            showHud();
        // Unlike "Show", this leaves the switches as they are.
        if (gui.Button("Show with these switches"))
            hudTestPlayer!.ShowHudType(kind);
        if (gui.Button("Read the settings again"))
            refresh().Forget();
        // Only values of existing keys are written here; adding a key would break the enumeration.
        foreach (var (type, isOn) in toggleList_)
            toggleList_[type] = gui.Toggle(isOn, type.ToString());
    }

    void DrawNumbers(Gui gui)
    {
        // The cast needs enum values that run from 0 without gaps, as Choose works with positions.
        numberType = (EHudNumberEffectType)Choose(gui, numberType.ToString(), (int)numberType, Enum.GetValues<EHudNumberEffectType>().Length);
        subType = (EDamageHudType)Choose(gui, subType.ToString(), (int)subType, Enum.GetValues<EDamageHudType>().Length);
        isBlock = gui.Toggle(isBlock, "Blocked");
        isLuck = gui.Toggle(isLuck, "Lucky");
        isLoop = gui.Toggle(isLoop, "Again and again");
        Field(gui, "Number", ref number);
        Field(gui, "Count", ref count);
        Field(gui, "First frame", ref minFrame);
        Field(gui, "Last frame", ref maxFrame);
        Field(gui, "Seconds", ref delta);
        if (gui.Button(isShow_ ? "Stop" : "Show"))
            isShow_ = !isShow_;
    }

    void showHud()
    {
        // Emptied first, so that GetShow answers true for all elements while the plate is built;
        // the keys it then reports become the new switches.
        toggleList_.Clear();
        hudTestPlayer!.ShowHudType(kind);
        foreach (var type in hudTestPlayer.GetHudShowInfoDic.Keys)
            toggleList_[type] = true;
    }

    async VeltTask refresh()
    {
        // The settings must be loaded before the plate is built again from them.
        await HudSetting.Instance.InitAsync();
        showHud();
    }

    void funToggle(bool isOn)
    {
        FunToggle = isOn;
        if (isOn)
            hudTestPlayer!.ResetHudEntity();
    }

    void showNumber() =>
        hudTestPlayer!.AddNumber(numberType, subType, isBlock, isLuck, Read(number, 100), Read(count, 1), Read(minFrame, 1), Read(maxFrame, 1));

    /// <summary>
    /// Empty text means the usual value, while unreadable text such as "abc" means 0.
    /// </summary>
    static int Read(string text, int usual) => text == "" ? usual : int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : 0;

    static int Choose(Gui gui, string shown, int value, int count)
    {
        using var row = gui.Row();
        var step = (gui.Button("<", width: 34) ? -1 : 0) + (gui.Button(">", width: 34) ? 1 : 0);
        gui.Label(shown);
        // Wraps around at both ends. Adding count keeps the sum from going negative: 0 - 1 + 5
        // gives 4, and 4 + 1 + 5 gives 0.
        return (value + step + count) % count;
    }

    static void Field(Gui gui, string name, ref string text)
    {
        using var row = gui.Row();
        gui.Label(name, width: 120);
        gui.TextField(name, ref text);
    }
}
