namespace VeltEngine;

public partial class Scenode
{
    public bool ActiveSelf { get; internal set; } = true;

    /// <summary>Active together with all its parents, in a scene that is awake.</summary>
    public bool ActiveInHierarchy { get; internal set; }

    public void SetActive(bool on)
    {
        ActiveSelf = on;
        RefreshActive();
    }

    /// <summary>Brings the state in line with parents and scene after either changed.</summary>
    internal void RefreshActive()
    {
        var on = ActiveSelf && !isEnding && (Transform.Parent is { } parent ? parent.Scenode.ActiveInHierarchy : Home is { IsAwake: true });
        if (on == ActiveInHierarchy)
            return;
        Activation.Set(this, on);
        Transform.ActiveChanged();
    }

    /// <summary>Calls the method of this name on every scripted component of the object.</summary>
    public void SendMessage(string method, object? arg = null)
    {
        var called = false;
        foreach (var component in Components.ToArray())
        {
            if (component is not VeltBehaviour || component.IsGone || component.Class.FindMessage(method) is not { } target)
                continue;
            called = true;
            try
            {
                target.Invoke(component, System.Reflection.BindingFlags.DoNotWrapExceptions, null, target.GetParameters().Length == 0 ? null : [arg], null);
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e, component);
            }
        }
        if (!called)
            EngineConsole.LogWarning($"{Name}: nothing here takes the message {method}.", this);
    }
}
