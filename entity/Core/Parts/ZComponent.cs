namespace Orvex.ZGame;

/// <summary>
/// A part of what an entity does: how it moves, what it fights with, what can be done with it. It serves all lives of its entity.
/// </summary>
public abstract class ZComponent : ILegacyComponent
{
    bool enabled_ = true;
    bool? valid;
    int place_ = -1;

    public ZEntity Host { get; private set; } = null!;

    public bool IsValid => valid ??= CheckValid();

    public virtual bool Enabled
    {
        get => enabled_ && IsValid;
        set
        {
            enabled_ = value;
            if (place_ >= 0)
                Host.SwitchComponent(place_, value);
        }
    }

    /// <summary>What begins each life switched on.</summary>
    protected virtual bool IsOnAtFirst => true;

    /// <summary>Between two lives.</summary>
    internal void ResetEnabled()
    {
        if (enabled_ != IsOnAtFirst)
            Enabled = IsOnAtFirst;
    }

    public void SetHost(ZEntity ent) => Host = ent;

    /// <param name="place">that in the row of its host's components</param>
    internal void Join(ZEntity host, int place)
    {
        (Host, place_) = (host, place);
        host.SwitchComponent(place, enabled_);
    }

    /// <summary>The next question is answered anew, for another life of the host.</summary>
    public void ResetValid() => valid = null;

    public void Delete() => OnDelete();

    public void ShapeShift() => OnShapeShift();

    public void ShapeShiftFinished() => OnShapeShiftFinished();

    public void ResetShapeShift() => OnResetShapeShift();

    public void ResetShapeShiftFinished() => OnResetShapeShiftFinished();

    /// <summary>Whether this life of the host has such a part.</summary>
    public virtual bool CheckValid() => true;

    /// <summary>Before any component of the host is created.</summary>
    public virtual void OnPreCreate() { }

    public virtual void OnCreate() { }

    public virtual void OnDestroy() { }

    /// <summary>The entity object is given up.</summary>
    public virtual void OnDelete() { }

    public virtual void OnShapeShift() { }

    /// <summary>The new body is there.</summary>
    public virtual void OnShapeShiftFinished() { }

    public virtual void OnResetShapeShift() { }

    public virtual void OnResetShapeShiftFinished() { }
}
