namespace Orvex.ZGame.DI;

/// <summary>The game scope has one channel for messages of this type.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class RegisterMessageBrokerAttribute : Attribute;
