namespace Orvex.ZGame;

/// <summary>Makes sure that somebody lets bodies fade.</summary>
public interface IDisappearService;
