namespace Orvex.ZGame;

/// <summary>Where the parts of an armband are loaded from.</summary>
public record struct ModelArmbandEffectData(string? ArmbandAddress, string? TexMatAddress, string? TextureAddress);
