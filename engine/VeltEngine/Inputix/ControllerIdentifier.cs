namespace Inputix;

/// <param name="Id">Only until it is gone.</param>
/// <param name="HardwareType">The same for all of one make; empty where the system doesn't know it.</param>
/// <param name="Hardware">The name of the make.</param>
/// <param name="Instance">Of this very one; empty where the system can't tell them apart.</param>
public readonly record struct ControllerIdentifier(int Id, ControllerKind Kind, Guid HardwareType, string Hardware, Guid Instance);
