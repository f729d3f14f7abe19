namespace Inputix;

/// <param name="RepeatRate">A held wheel goes on by so many notches a second.</param>
public record struct MouseElementBinding(int ActionId, float RepeatRate = 0);
