namespace Weftwright.Timeline;

/// <summary>Names the kind of flow action that a clip stands for.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class FlowActionAttribute(string actionClassName) : Attribute
{
    public string actionTypeName => actionClassName;
}
