namespace Orvex.ZGame.Pure;

/// <summary>The storage holds this component. Its place among these declarations is its slot.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class AddPureComponentAttribute<T> : Attribute where T : struct;
