/*
 * Binds the generic input field to SdfText as its text type.
 */
using VeltEngine.UI;

namespace VeltEngine.Sdft;

public class SdfInputField : InputFieldBase<SdfText>;
