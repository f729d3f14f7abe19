/*
 * Binds InputFieldBase to Text as the component that shows what is typed.
 */
namespace VeltEngine.UI;

public class InputField : InputFieldBase<Text>;
