namespace Orvex.ZGame.Pure;

/// <summary>
/// The services that scripts can use: one property for each interface marked with
/// <see cref="DI.ExportServiceToLuaAttribute"/>, under the name given there.
/// </summary>
public partial interface ILuaBridgeService;
