namespace Orvex;

/// <summary>A kind of scene, and what the client does differently in it. There is one object of each.</summary>
public abstract class StageBase(EStageType eStage)
{
    public EStageType Stage => eStage;

    /// <summary>No server knows of this stage.</summary>
    public bool IsClientScene => Stage is EStageType.Null or EStageType.Login or EStageType.SelectChar;

    public virtual void Update(float fDeltaT) { }

    public virtual void LateUpdate(float fDeltaT) { }

    public virtual void OnEnterStage(int toSceneID) { }

    public virtual void OnLeaveStage() { }
}
