namespace Orvex.ZGame;

/// <summary>A part of an actor that is an object of its own, in contrast to the components of its storage.</summary>
public interface ILegacyComponent
{
    /// <summary>False for a part that its class has but this owner does without.</summary>
    bool IsValid { get; }

    /// <summary>Takes part in what its owner goes through.</summary>
    bool Enabled => IsValid;
}
