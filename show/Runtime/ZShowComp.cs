namespace Orvex.ZGame;

/// <summary>The part of a show that plays one kind of record: effects, sounds, moves of the camera.</summary>
public abstract partial class ZShowComp : ILegacyComponent
{
    public ZShow Show { get; internal set; } = null!;

    public virtual bool IsValid => true;

    public virtual void OnCreate() { }

    public virtual void Update(float deltaTime) { }

    public virtual void OnDestroy() { }

    /// <summary>Ends what this kind of end concerns, of one cast or, with 0, of all.</summary>
    public abstract void Interrupt(EShowInfoLifeCycleEndType lifeCycleEndType, long showUuid, bool isPassiveSkill);

    /// <summary>The same for one show record; the category -1 stands for all.</summary>
    public abstract void InterruptBy(EShowInfoLifeCycleEndType lifeCycleEndType, long showId, int categoryId, long showUuid);
}
