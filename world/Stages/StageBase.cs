using Halvor;
using Halvor.Rendering;
using Orvex.ZAdare;

namespace Orvex;

/// <summary>A kind of scene, and what the client does differently in it. There is one object of each.</summary>
public abstract class StageBase(EStageType eStage)
{
    public EStageType Stage => eStage;

    /// <summary>No server knows of this stage.</summary>
    public bool IsClientScene => Stage is EStageType.Null or EStageType.Login or EStageType.SelectChar;

    public virtual void Update(float fDeltaT) { }

    public virtual void LateUpdate(float fDeltaT) { }

    /// <summary>Begins the music of the loading picture.</summary>
    public virtual void OnEnterStage(int toSceneID)
    {
        if (!SceneTableBase.Rows.TryGetValue(toSceneID, out var scene, true))
            return;
        if (scene.LoadingBgm.Length > 0)
            ZAdareMgr.Instance.PlayBGM(scene.LoadingBgm, true);
        else
            ZAdareMgr.Instance.StopBGM();
    }

    public virtual void OnLeaveStage() => ZHizShadowMaskPass.IsRuntimeActive = false;
}
