using DAraz.Interface;
using Halvor;
using Orvex.ZAdare;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Knows which named place the player is nearest to, and lets its music and ambience be heard.</summary>
public sealed class MiniMapComp : ZComponent, IUpdate, ISceneLifecycle
{
    /// <summary>Ids of areas begin with that of their scene.</summary>
    const int IdsPerScene = 10000;

    const float CheckInterval = 0.5f, AmbienceFade = 2;

    /// <summary>How much nearer another place has to be, so that nobody goes to and fro between two.</summary>
    const float Margin = 12;

    readonly List<(int Id, Vector3 Position)> places = [];
    int areaId;
    string music = "", ambience = "";
    float wait;

    /// <summary>Who comes back after a lost connection enters no scene.</summary>
    public override void OnCreate()
    {
        if (SceneMgr.Instance.SceneId is not 0 and var sceneId)
            OnEnterScene(sceneId);
    }

    public void Update(float deltaTime)
    {
        if (places.Count == 0 || (wait -= deltaTime) > 0)
            return;
        wait = CheckInterval;
        var (nearest, least) = (0, float.MaxValue);
        foreach (var (id, position) in places)
        {
            var distance = (position - Host.GetLocalAttrVirtualPos()).Length - (id == areaId ? Margin : 0);
            if (distance < least)
                (nearest, least) = (id, distance);
        }
        if (nearest != areaId)
            Enter(nearest);
    }

    public void OnEnterScene(int sceneId)
    {
        places.Clear();
        foreach (var (id, area) in SceneAreaTableBase.GetTable(false)!)
            if (id / IdsPerScene == sceneId && area.NamePosition.Length >= 3)
                places.Add((id, new(area.NamePosition[0], area.NamePosition[1], area.NamePosition[2])));
    }

    public void OnLeaveScene()
    {
        Enter(0);
        places.Clear();
        music = "";
    }

    public override void OnDestroy() => OnLeaveScene();

    public void OnClientEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }

    /// <summary>Places that sound alike follow each other without a break.</summary>
    void Enter(int id)
    {
        areaId = id;
        var area = id != 0 ? SceneAreaTableBase.GetTable(false)![id] : null;
        var next = area is { AmbEvent.Length: > 0 } ? area.AmbEvent[0] : "";
        if (next != ambience)
        {
            if (ambience.Length > 0)
                ZAdareMgr.Instance.StopSound(ambience, null, AmbienceFade);
            ZAdareMgr.Instance.Play(next);
            ambience = next;
        }
        if (area is not { BgmEvent.Length: > 0 } || area.BgmEvent == music)
            return;
        ZAdareMgr.Instance.PlayBGM(music = area.BgmEvent, false);
    }
}
