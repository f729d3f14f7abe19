/*
 * Runs the scene in which HUD plates are tried out. OpenScene adds a camera, waits until the scene
 * is prepared and then creates this component, whose Start brings up HudMgr in two steps. Buttons
 * add cubes that carry a HudTestPlayer or delete them all, and playerDict_ is the list that
 * hiding, numbers and deletion go through. HudMgr gets its LateUpdate from here, but only once
 * isReady is set.
 */
using Orvex.Core;
using Orvex.Development;
using VeltEngine;
using VeltEngine.UI.Immediate;

namespace Orvex.Hud.Test;

/// <summary>Puts people with plates into the scene, as many as one likes.</summary>
public sealed class PlayerMng : GuiBehaviour
{
    const float HurtInterval = 0.3f;

    readonly Dictionary<int, HudTestPlayer> playerDict_ = [];
    /// <summary>
    /// Counts on after DeleteAll, so an id is never used twice.
    /// </summary>
    int incId_;
    float lastShowTime_;
    bool isReady;

    public bool showHurt_, hideMesh_;

    /// <summary>
    /// The id of the player added when the list was empty. It keeps its value after DeleteAll until
    /// the next one is added.
    /// </summary>
    public int mainId_ { get; private set; }
    public IReadOnlyDictionary<int, HudTestPlayer> Players => playerDict_;

    public static void OpenScene()
    {
        DevelopmentScene.AddCamera(new(0, 1, -12));
        Open().Forget();

        static async VeltTask Open()
        {
            await DevelopmentScene.Prepare();
            new Scenode("players").AddComponent<PlayerMng>();
        }
    }

    protected override void Start()
    {
        GameContext.IsHudTest = true;
        HudMgr.Instance.Init();
        Load().Forget();
    }

    async VeltTask Load()
    {
        await HudMgr.Instance.InitAsync();
        // Reached only when InitAsync ends without an exception; until then LateUpdate does
        // nothing.
        isReady = true;
    }

    protected override void OnGui(Gui gui)
    {
        if (gui.Button(new Rect(10, 10, 100, 20), "添加角色"))
            AddPlayer();
        if (gui.Button(new Rect(120, 10, 100, 20), "删除角色"))
            DeleteAll();
        if (!gui.Button(new Rect(230, 10, 100, 20), hideMesh_ ? "显示方块" : "隐匿方块"))
            return;
        // Changes the cubes that exist; AddPlayer applies the same flag to later ones.
        hideMesh_ = !hideMesh_;
        foreach (var player in playerDict_.Values)
            player.GetComponent<MeshRenderer>()!.Enabled = !hideMesh_;
    }

    public void AddPlayer()
    {
        var cube = Shapes.Make(ShapeKind.Cube);
        cube.Name = $"Player{++incId_}";
        cube.Transform.Position = new(EngineRandom.Range(-5, 5), EngineRandom.Range(-2, 4), EngineRandom.Range(-5, 5));
        cube.Transform.LocalScale = new(0.2f, 1, 0.2f);
        var player = cube.AddComponent<HudTestPlayer>();
        // Must be asked before the player enters the dictionary, or the count would never be 0.
        player.IsMain = playerDict_.Count == 0;
        if (player.IsMain)
            mainId_ = incId_;
        playerDict_[incId_] = player;
        cube.GetComponent<MeshRenderer>()!.Enabled = !hideMesh_;
    }

    public void DeleteAll()
    {
        foreach (var player in playerDict_.Values)
            Destroy(player.Scenode);
        playerDict_.Clear();
    }

    public void AddNumber(EHudNumberEffectType type, ZGame.EDamageHudType subType, int number, int count)
    {
        foreach (var player in playerDict_.Values)
            player.AddNumber(type, subType, false, false, number, count, 1, 1);
    }

    protected override void Update()
    {
        // While showHurt_ is off, lastShowTime_ stands still, so switching it on shows numbers at
        // once if more than 0.3 seconds have passed since the last.
        if (!showHurt_ || Time.Now - lastShowTime_ <= HurtInterval)
            return;
        lastShowTime_ = Time.Now;
        AddNumber(EHudNumberEffectType.EPhysicalDamage, ZGame.EDamageHudType.ECommon, 100, 1);
    }

    protected override void LateUpdate()
    {
        if (isReady)
            HudMgr.Instance.LateUpdate(Time.DeltaTime);
    }

    public void OnDestory() => HudMgr.Instance.UnInit();
}
