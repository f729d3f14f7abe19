namespace VeltEngine.Entities;

/// <summary>An entity has any number of them, in a row.</summary>
public interface IBufferElement;
