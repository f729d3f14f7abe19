using DAraz.Timer;
using Halvor.Rendering;
using Orvex.Core;
using Orvex.Launch;
using Orvex.Utility.Localization;
using Orvex.Utility.Quality;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.Development;

/// <summary>A scene for trials that stands in the launch scene's place. It brings up of the game what it needs.</summary>
public sealed class DevelopmentScene : VeltBehaviour
{
    static readonly Dictionary<string, Action> scenes = new()
    {
        ["hud"] = Hud.Test.HudNumberTestUI.OpenScene,
        ["players"] = Hud.Test.PlayerMng.OpenScene,
        ["models"] = ECSModel.ECSModelTest.OpenScene,
        ["starter"] = StarterRunner.OpenScene,
        ["imposter"] = ImposterScene.OpenScene,
    };

    public static string Names => string.Join(", ", scenes.Keys);

    /// <returns>false when there is no such scene</returns>
    public static bool Open(string name)
    {
        if (!scenes.TryGetValue(name, out var open))
            return false;
        open();
        return true;
    }

    /// <summary>Settings, files, texts, tables and the game's way to draw.</summary>
    public static async VeltTask Prepare()
    {
        GameContext.Setup();
        var node = new Scenode(nameof(DevelopmentScene));
        DontDestroyOnLoad(node);
        GameData.Provide(node, hasScripts: false);
        while (!ECSModelResloader.Instance!.IsReady)
            await VeltTask.NextFrame();
        node.AddComponent<DevelopmentScene>();
        LocalizationMgr.Instance.Init();
        await TableInitUtility.Instance.InitAsync();
        await ZRenderPipelineAsset.Use();
        await QualityGradeSetting.Init();
    }

    /// <summary>A camera that looks at the middle of the scene, above which the day is bright.</summary>
    public static Camera AddCamera(Vector3 position)
    {
        var camera = new Scenode("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        camera.Transform.Position = position;
        camera.Background = new(0.25f, 0.35f, 0.45f, 1);
        return camera;
    }

    public static void AddLight()
    {
        var sun = new Scenode("sun").AddComponent<Light>();
        sun.Type = VeltEngine.LightType.Directional;
        sun.Transform.Rotation = Quaternion.Euler(50, 30, 0);
    }

    protected override void Update() => ZTimer.GloabalTimer.Update((ulong)(Time.UnscaledDeltaTime * 1000));
}
