namespace Weftwright.Logic;

/// <summary>A flow cannot go on, since its file asks for something that is not there.</summary>
sealed class FlowFileException(string message) : Exception(message);
