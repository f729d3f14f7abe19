namespace Orvex.Streaming;

/// <summary>A record as the file of a scene has it.</summary>
public interface IReadFrom;
