namespace VeltEngine.Entities;

/// <summary>Stored once for all entities of a chunk; those with another value stand in other chunks.</summary>
public interface ISharedComponent;
