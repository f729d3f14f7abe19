namespace Orvex.Streaming;

/// <summary>Objects that are switched on and off together.</summary>
/// <param name="InternalToken">Of the parkour course or the story that they belong to.</param>
public sealed record StreamingLayer(EEntityLayerType Kind, uint Token, uint[] Members, Vector3 Center, float Radius, short InternalToken);
