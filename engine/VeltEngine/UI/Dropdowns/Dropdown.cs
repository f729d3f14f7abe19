/*
 * Closes the generic dropdown over Text for caption and lines; the behaviour is all inherited.
 */
namespace VeltEngine.UI;

public class Dropdown : DropdownBase<Text>;
