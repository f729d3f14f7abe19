/*
 * Binds the generic dropdown to SdfText as its text type.
 */
using VeltEngine.UI;

namespace VeltEngine.Sdft;

public class SdfDropdown : DropdownBase<SdfText>;
