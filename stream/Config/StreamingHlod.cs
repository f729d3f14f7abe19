namespace Orvex.Streaming;

/// <summary>Objects in whose place a single one is shown from afar.</summary>
/// <param name="Proxy">Number of its template.</param>
public sealed record StreamingHlod(int Proxy, uint[] Children, float SwitchDistance, Vector3 Center, uint Token);
