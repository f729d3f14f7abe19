using Halvor;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Timeline;
using VeltEngine;

namespace Orvex;

partial class SceneMgr
{
    const int FramesOfStory = 5;

    /// <summary>A scene may begin with a story of its own. Its first pictures are there before the scene is shown.</summary>
    public async VeltTask PlayOnLoadRes(int sceneId)
    {
        if (!SceneTableBase.Rows.TryGetValue(sceneId, out var scene, true) || scene.CutsceneId == 0 && scene.EPFlowId == 0)
            return;
        if (scene.CutsceneId != 0)
            await CutsceneManager.Instance.PlayCutsceneOnLoadScene(scene);
        else
            await EPFlowManager.Instance.StartFlowOnLoadScene(scene);
        await VeltTask.DelayFrame(FramesOfStory);
    }
}
