namespace Quilmet.ZNet;

/// <summary>Anything that a connection sends or receives.</summary>
public interface IMessage;
