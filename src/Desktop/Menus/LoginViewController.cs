namespace Zorvik;

/// <summary>Signing in, with a new account or an old one.</summary>
public sealed class LoginViewController : SubWindowViewController;
