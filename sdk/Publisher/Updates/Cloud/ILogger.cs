namespace Nimbra;

/// <summary>Marks who takes part in logging.</summary>
public interface ILogger;
