namespace VeltEngine.Entities;

/// <summary>Plain values that an entity has. A component without fields is a tag.</summary>
public interface IComponent;
