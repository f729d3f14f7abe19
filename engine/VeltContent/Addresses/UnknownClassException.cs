namespace VeltContent.Addresses;

/// <summary>Content names a class that is not in the code it is built for.</summary>
sealed class UnknownClassException(string message) : Exception(message);
