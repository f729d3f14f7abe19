-- What players read when they arrive: the key of a text, or a function that gives one.
return "SignInTitle"
