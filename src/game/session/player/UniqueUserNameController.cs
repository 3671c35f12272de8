/*
 * Checks nicknames locally and sends the chosen one to the back end. ValidateUsername and
 * SetNewUserName both trim, so the name that was checked is the name that is sent, but
 * SetNewUserName does not check: callers validate first.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.RegularExpressions;

namespace Game.Session;

/// <summary>The rules for nicknames.</summary>
public interface IUniqueUserNameController
{
    Task<Response<UniqueUsernameModel>> SetNewUserName(string username, CancellationToken token);

    bool ValidateUsername(string? username, [NotNullWhen(false)] out string? errorMessage, out UsernameErrorType errorType);
}

public sealed partial class UniqueUserNameController(IProfileResource profileResource) : IUniqueUserNameController
{
    // At most one each of space, hyphen, dot and underscore; the ends are stricter than the middle.
    const string ValidPattern =
        @"^(?=[^ ]* ?[^ ]*$)(?=[^-]*-?[^-]*$)(?=[^.]*\.?[^.]*$)(?=[^_]*_?[^_]*$)[a-zA-Z0-9][a-zA-Z0-9_.\s-]{2,10}[a-zA-Z0-9_]$";

    /// <summary>
    /// The pattern holds the same bounds: one first character, 2 to 10 in the middle and one last
    /// make 4 to 12. Change them together.
    /// </summary>
    const int MinLength = 4, MaxLength = 12;
    const string ForbiddenWord = "duck";

    public Task<Response<UniqueUsernameModel>> SetNewUserName(string username, CancellationToken token) =>
        profileResource.SetUsernameFirstTime(username.Trim(), token);

    public bool ValidateUsername(string? username, [NotNullWhen(false)] out string? errorMessage, out UsernameErrorType errorType)
    {
        // The order decides the message. A name of the wrong length would also fail the pattern,
        // so "abc" would be blamed on its characters if the pattern came first. The forbidden word
        // counts anywhere and in any case, so "McDuck" is refused.
        var name = username?.Trim() ?? "";
        (errorMessage, errorType) = name switch
        {
            "" => (LocalizationService.Get(LocKeys.Nickname.EmptyError), UsernameErrorType.SizeLimitExceeded),
            { Length: < MinLength or > MaxLength } => (LocalizationService.Get(LocKeys.Nickname.LengthError, [MinLength, MaxLength]), UsernameErrorType.SizeLimitExceeded),
            _ when !ValidRegex().IsMatch(name) => (LocalizationService.Get(LocKeys.Nickname.InvalidCharsError), UsernameErrorType.InvalidCharacters),
            _ when name.Contains(ForbiddenWord, StringComparison.InvariantCultureIgnoreCase) =>
                (LocalizationService.Get(LocKeys.Nickname.InappropriateError), UsernameErrorType.InvalidCharacters),
            _ => ((string?)null, UsernameErrorType.None),
        };
        return errorMessage is null;
    }

    [GeneratedRegex(ValidPattern)]
    private static partial Regex ValidRegex();
}
