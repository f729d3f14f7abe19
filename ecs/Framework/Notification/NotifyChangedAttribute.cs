namespace Orvex.ZGame.Pure;

/// <summary>Changes of the component are announced.</summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class NotifyChangedAttribute : Attribute
{
    /// <summary>Delayed changes of a lower order are delivered first.</summary>
    public int Order { get; set; }
}
