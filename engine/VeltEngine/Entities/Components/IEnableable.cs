namespace VeltEngine.Entities;

/// <summary>Each entity can have the component switched off, and is to most queries as if it had none. A new entity has it on.</summary>
public interface IEnableable;
