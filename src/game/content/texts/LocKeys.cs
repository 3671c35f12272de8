/*
 * Gives text keys compile-time names, so that a mistyped name stops the build, where a mistyped
 * string would come to light at run time as a missing text. A nested class holds the keys with one
 * prefix; as a rule a key is that prefix and the constant's name in small letters, its words
 * joined by underscores. Nothing here runs or keeps state: callers pass a constant on to a lookup,
 * for instance through ALocalizationForcer.Show. Constants are built into the code that uses them,
 * so other assemblies need a rebuild after a value changes.
 */
namespace Game.Content;

/// <summary>The keys of the texts that code asks for by name. The texts stand in assets/texts, one file a language.</summary>
public static class LocKeys
{
    /// <summary>
    /// Account and ContinueWithApple give account_continue_with_apple. Renaming a constant touches
    /// C# code alone, while a changed string needs the same change in the text file of each
    /// language, or the lookup no longer finds its text.
    /// </summary>
    public static class Account
    {
        /// <summary>
        /// Cancel stands in four groups, here and in Device, Kyc and Shared, with four different
        /// keys. New wording for one leaves the other three as they were.
        /// </summary>
        public const string Cancel = "account_cancel";
        public const string ContinueWithApple = "account_continue_with_apple";
        public const string ContinueWithGoogle = "account_continue_with_google";
        public const string Disconnect = "account_disconnect";
        public const string DisconnectWarning = "account_disconnect_warning";
        /// <summary>
        /// Where a name ends in Format, the key does too. The values for a text don't belong in the
        /// key: they travel beside it, as in Show(key, values).
        /// </summary>
        public const string LinkingFailedFormat = "account_linking_failed_format";
        public const string LinkingFailedRetry = "account_linking_failed_retry";
        public const string RegisterBeforeDepositSubtitle = "account_register_before_deposit_subtitle";
        public const string RegisterBeforeDepositTitle = "account_register_before_deposit_title";
        public const string SelectMethod = "account_select_method";
    }

    /// <summary>
    /// Constants stand in ordinal order of their names within a group, and so do the groups. A new
    /// one goes to its place in that order, which brings names that are nearly the same side by
    /// side.
    /// </summary>
    public static class Arena
    {
        public const string BestStarterBundle = "arena_best_starter_bundle";
        /// <summary>
        /// The MenuTab names are spread over three groups: MenuTabArena here, MenuTabJourney in
        /// Journey and MenuTabShop in Shop. Whoever rewords the tabs has three prefixes to look
        /// under.
        /// </summary>
        public const string MenuTabArena = "arena_menu_tab_arena";
        public const string NoAvailableGames = "arena_no_available_games";
        public const string PoorConnection = "arena_poor_connection";
        public const string SpinUnavailable = "arena_spin_unavailable";
        public const string TabGemGames = "arena_tab_gem_games";
        public const string TabGrid = "arena_tab_grid";
        public const string TabMoneyGames = "arena_tab_money_games";
        public const string WelcomeOffer = "arena_welcome_offer";
    }

    public static class Balance
    {
        public const string Buy = "balance_buy";
        public const string DepositToPlay = "balance_deposit_to_play";
        /// <summary>
        /// Not the same as NotSufficientBalance below. balance_not_enough_balance and
        /// balance_not_sufficient_balance are two keys, each with its own text, so swapping one
        /// constant for the other can change what the player reads.
        /// </summary>
        public const string NotEnoughBalance = "balance_not_enough_balance";
        public const string NotSufficientBalance = "balance_not_sufficient_balance";
    }

    /// <summary>
    /// The strings here go on with offer after the prefix, even where the name doesn't say so:
    /// BubbleTimerDays is claimable_offer_bubble_days, with offer added and timer left out. Take
    /// these keys from the constants and don't work them out from the names.
    /// </summary>
    public static class Claimable
    {
        public const string BubbleTimerDays = "claimable_offer_bubble_days";
        public const string BubbleTimerHours = "claimable_offer_bubble_hours";
        public const string BubbleTimerMinutes = "claimable_offer_bubble_minutes";
        public const string OfferClaim = "claimable_offer_claim";
        /// <summary>
        /// One letter more than OfferClaim, and both are valid strings, so the compiler can't tell
        /// when the wrong one of the two is passed.
        /// </summary>
        public const string OfferClaimed = "claimable_offer_claimed";
        public const string OfferDay = "claimable_offer_day";
        public const string OfferPurchased = "claimable_offer_purchased";
        /// <summary>
        /// The OfferTimer and BubbleTimer sets share the endings Days, Hours and Minutes, and their
        /// keys differ in one word, timer or bubble. Ended and Prefix exist for OfferTimer alone,
        /// so code that serves both sets can't count on them.
        /// </summary>
        public const string OfferTimerDays = "claimable_offer_timer_days";
        public const string OfferTimerEnded = "claimable_offer_timer_ended";
        public const string OfferTimerHours = "claimable_offer_timer_hours";
        public const string OfferTimerMinutes = "claimable_offer_timer_minutes";
        public const string OfferTimerPrefix = "claimable_offer_timer_prefix";
    }

    /// <summary>
    /// Several texts here come in pairs on one stem, such as device_date_title and
    /// device_date_text. Nothing ties the two constants together: code that shows both has to name
    /// both, and a new pair means two entries in each text file.
    /// </summary>
    public static class Device
    {
        public const string AccountText = "device_account_text";
        public const string AccountTitle = "device_account_title";
        public const string Allow = "device_allow";
        public const string Allowed = "device_allowed";
        public const string AppSettingsText = "device_app_settings_text";
        public const string AppSettingsTitle = "device_app_settings_title";
        public const string Back = "device_back";
        public const string BrowserBack = "device_browser_back";
        public const string BrowserText = "device_browser_text";
        public const string BrowserTitle = "device_browser_title";
        public const string Camera = "device_camera";
        public const string Cancel = "device_cancel";
        public const string ClosePage = "device_close_page";
        public const string DateText = "device_date_text";
        public const string DateTitle = "device_date_title";
        public const string Denied = "device_denied";
        public const string Deny = "device_deny";
        /// <summary>
        /// device_deny is the beginning of device_deny_for_good, so a search for the shorter key
        /// finds both. Match the whole string, quotes included, when replacing one of them.
        /// </summary>
        public const string DenyForGood = "device_deny_for_good";
        public const string Keyboard = "device_keyboard";
        public const string Location = "device_location";
        /// <summary>
        /// Two stems look alike. LocationIsOff and LocationIsOn have is in the key, as in
        /// device_location_is_off; LocationOffText and LocationOffTitle don't, as in
        /// device_location_off_text.
        /// </summary>
        public const string LocationIsOff = "device_location_is_off";
        public const string LocationIsOn = "device_location_is_on";
        public const string LocationOffText = "device_location_off_text";
        public const string LocationOffTitle = "device_location_off_title";
        /// <summary>
        /// The value is the key device_name, to be looked up like its neighbours; reading the
        /// constant doesn't give a name.
        /// </summary>
        public const string Name = "device_name";
        public const string NoThanks = "device_no_thanks";
        public const string NotRecognised = "device_not_recognised";
        public const string Pay = "device_pay";
        public const string PayDecline = "device_pay_decline";
        public const string PayLater = "device_pay_later";
        public const string PaySlowly = "device_pay_slowly";
        /// <summary>
        /// PermissionCamera and Camera are separate keys, and so are PermissionLocation and
        /// Location. Code that picks by kind should choose among the constants: a key put together
        /// from parts at run time isn't checked by the compiler.
        /// </summary>
        public const string PermissionCamera = "device_permission_camera";
        public const string PermissionLocation = "device_permission_location";
        public const string PermissionNotifications = "device_permission_notifications";
        public const string PermissionOther = "device_permission_other";
        public const string PermissionTitle = "device_permission_title";
        public const string SensorOther = "device_sensor_other";
        public const string SensorTouch = "device_sensor_touch";
        public const string Store = "device_store";
        public const string TurnOn = "device_turn_on";
    }

    /// <summary>
    /// No status or error code is tied to a key here; whoever handles a failure picks the constant.
    /// Where a name ends in Error the word comes twice in the key: NetworkError gives
    /// error_network_error, while BadRequest gives error_bad_request.
    /// </summary>
    public static class Error
    {
        public const string ActiveSessionExists = "error_active_session_exists";
        public const string BadRequest = "error_bad_request";
        public const string DeserializationError = "error_deserialization_error";
        public const string EmptyResponseError = "error_empty_response_error";
        public const string Forbidden = "error_forbidden";
        public const string GuestSuspended = "error_guest_suspended";
        public const string InsufficientFunds = "error_insufficient_funds";
        public const string InternalServer = "error_internal_server";
        public const string InvalidTokens = "error_invalid_tokens";
        public const string InvalidTutorialStatus = "error_invalid_tutorial_status";
        public const string NetworkError = "error_network_error";
        public const string NicknameConflict = "error_nickname_conflict";
        public const string NotFound = "error_not_found";
        public const string OfferNoLongerAvailable = "error_offer_no_longer_available";
        public const string OutdatedGameRules = "error_outdated_game_rules";
        public const string PermanentSuspended = "error_permanent_suspended";
        public const string ProviderAlreadyInUse = "error_provider_already_in_use";
        public const string RequestTimeout = "error_request_timeout";
        public const string ResponseError = "error_response_error";
        /// <summary>
        /// ServerUnavailable and ServiceUnavailable are two keys that differ in the middle word,
        /// error_server_unavailable and error_service_unavailable. They stand side by side in a
        /// completion list, so check which one is meant.
        /// </summary>
        public const string ServerUnavailable = "error_server_unavailable";
        public const string ServiceUnavailable = "error_service_unavailable";
        /// <summary>
        /// The order by name puts the suspension keys in three places: GuestSuspended,
        /// PermanentSuspended and this one. A change to the wording of one should take a look at
        /// the other two.
        /// </summary>
        public const string SuspendedAccountTitle = "error_suspended_account_title";
        public const string TrophyRoadAlreadyClaimed = "error_trophy_road_already_claimed";
        public const string TrophyRoadExpired = "error_trophy_road_expired";
        public const string Unauthorized = "error_unauthorized";
        public const string Unexpected = "error_unexpected";
        /// <summary>
        /// Withdrawal errors lie in two groups. The two here begin with error_withdrawal; six more
        /// stand in Withdraw and begin with withdraw_error.
        /// </summary>
        public const string WithdrawalAlreadyPending = "error_withdrawal_already_pending";
        public const string WithdrawalNoSuccessfulDeposit = "error_withdrawal_no_successful_deposit";
    }

    /// <summary>
    /// The one group whose name isn't its prefix: BadConnection is geocomply_bad_connection. A key
    /// worked out from the class name would begin with geo_compliance, and no constant here holds
    /// such a string.
    /// </summary>
    public static class GeoCompliance
    {
        public const string BadConnection = "geocomply_bad_connection";
        public const string DeviceOutOfMemory = "geocomply_device_out_of_memory";
        public const string OnlyGemsAvailable = "geocomply_only_gems_available";
        public const string PermissionDeniedError = "geocomply_permission_denied_error";
        public const string SomethingWrong = "geocomply_something_wrong";
        public const string TurnOnGeolocation = "geocomply_turn_on_geolocation";
    }

    public static class Inventory
    {
        /// <summary>
        /// This pair is made of Description and Title, where the pairs in Device use Text and
        /// Title. The second name of a pair can't be guessed from another group.
        /// </summary>
        public const string BoostersSoonDescription = "inventory_boosters_soon_description";
        public const string BoostersSoonTitle = "inventory_boosters_soon_title";
        public const string ComingSoon = "inventory_coming_soon";
        public const string GoToShop = "inventory_go_to_shop";
        public const string SeePreview = "inventory_see_preview";
        /// <summary>
        /// Five groups have a Title: Inventory, Maintenance, Settings, Support and Withdraw. Write
        /// it with its group; with using static for two of them, the bare name is ambiguous and
        /// doesn't compile.
        /// </summary>
        public const string Title = "inventory_title";
    }

    public static class Journey
    {
        /// <summary>
        /// Names with booster in them are found in Inventory, Journey, Shop and Tutorial. A change
        /// of that word is a search through the whole class, not through one group.
        /// </summary>
        public const string BoostersUnlocked = "journey_boosters_unlocked";
        public const string Claimed = "journey_claimed";
        public const string Lv = "journey_lv";
        public const string Max = "journey_max";
        public const string MenuTabJourney = "journey_menu_tab_journey";
        public const string Missions = "journey_missions";
        public const string MoreComingSoon = "journey_more_coming_soon";
        public const string MoreFeaturesSoon = "journey_more_features_soon";
        /// <summary>
        /// Two TrophyRoad keys are here, and two more are under Error as
        /// error_trophy_road_already_claimed and error_trophy_road_expired.
        /// </summary>
        public const string TrophyRoadTitle = "journey_trophy_road_title";
        public const string TrophyRoadXpTooltip = "journey_trophy_road_xp_tooltip";
        public const string XpTooltip = "journey_xp_tooltip";
    }

    /// <summary>
    /// Names and strings agree in their spelling letter for letter, also where it is unusual:
    /// CompleteYoyrDetails gives kyc_complete_yoyr_details. Look for such a key as it stands, since
    /// the same words typed in the usual way are a different key.
    /// </summary>
    public static class Kyc
    {
        public const string AddressLine = "kyc_address_line";
        public const string ApplicableDisclosureTextFormat = "kyc_applicable_disclosure_text_format";
        public const string AsOnId = "kyc_as_on_id";
        public const string Cancel = "kyc_cancel";
        public const string City = "kyc_city";
        /// <summary>
        /// Placeholder isn't simply added to the field's name. City and State keep theirs, but
        /// PhonePlaceholder goes with PhoneNumber, ZipPlaceholder with ZipCode and SsnPlaceholder
        /// with LastSsnDigits, so a placeholder's key can't be built from the key of its field.
        /// </summary>
        public const string CityPlaceholder = "kyc_city_placeholder";
        public const string CollectingData = "kyc_collecting_data";
        public const string CollectingDataText = "kyc_collecting_data_text";
        public const string CompleteYoyrDetails = "kyc_complete_yoyr_details";
        public const string ContactCustomerSupport = "kyc_contact_customer_support";
        public const string ContinueButton = "kyc_continue_button";
        public const string DataDuplicated = "kyc_data_duplicated";
        public const string DateBirth = "kyc_date_birth";
        public const string DateFormat = "kyc_date_format";
        /// <summary>
        /// The heading has the bare stem here and the longer text adds Text:
        /// kyc_document_submission and kyc_document_submission_text. There is no Title to look for.
        /// CollectingData and DocumentSubmitted are made the same way.
        /// </summary>
        public const string DocumentSubmission = "kyc_document_submission";
        public const string DocumentSubmissionText = "kyc_document_submission_text";
        public const string DocumentSubmitted = "kyc_document_submitted";
        public const string DocumentSubmittedText = "kyc_document_submitted_text";
        public const string ErrorIdentityInProgress = "kyc_error_identity_in_progress";
        public const string FirstName = "kyc_first_name";
        /// <summary>
        /// Putting invalid before a field's key doesn't give the key of its error. AddressLine is
        /// kyc_address_line, but this is kyc_invalid_adress_line with one d; DateBirth turns into
        /// InvalidBirthDate, and ZipCode into InvalidZip. Pair a field with its error by naming
        /// both constants.
        /// </summary>
        public const string InvalidAdressLine = "kyc_invalid_adress_line";
        public const string InvalidBirthDate = "kyc_invalid_birth_date";
        public const string InvalidCity = "kyc_invalid_city";
        public const string InvalidData = "kyc_invalid_data";
        public const string InvalidFirstName = "kyc_invalid_first_name";
        public const string InvalidLastName = "kyc_invalid_last_name";
        public const string InvalidLastSsnDigits = "kyc_invalid_last_ssn_digits";
        public const string InvalidPhoneNumber = "kyc_invalid_phone_number";
        public const string InvalidState = "kyc_invalid_state";
        public const string InvalidZip = "kyc_invalid_zip";
        public const string LastName = "kyc_last_name";
        public const string LastSsnDigits = "kyc_last_ssn_digits";
        public const string OkButton = "kyc_ok_button";
        public const string OtpSentToPhoneFormat = "kyc_otp_sent_to_phone_format";
        public const string OtpTerms = "kyc_otp_terms";
        /// <summary>
        /// This key has missmatch with a double s, and PhoneNumberMismatch below has mismatch with
        /// one. A search for either spelling finds one of the two.
        /// </summary>
        public const string PersonalDataMissmatch = "kyc_personal_data_missmatch";
        public const string PhoneNumber = "kyc_phone_number";
        public const string PhoneNumberMismatch = "kyc_phone_number_mismatch";
        public const string PhonePlaceholder = "kyc_phone_placeholder";
        public const string PhotoVerificationNeeded = "kyc_photo_verification_needed";
        public const string ProvideContactDetails = "kyc_provide_contact_details";
        public const string ResendButton = "kyc_resend_button";
        /// <summary>
        /// The key says opt_in, while OtpSentToPhoneFormat, OtpTerms and TooManyOtpRequests say
        /// otp. A search for otp passes this one by.
        /// </summary>
        public const string ResentOptInFormat = "kyc_resent_opt_in_format";
        public const string SportWageringRulesTextFormat = "kyc_sport_wagering_rules_text_format";
        public const string SsnPlaceholder = "kyc_ssn_placeholder";
        public const string State = "kyc_state";
        public const string StatePlaceholder = "kyc_state_placeholder";
        public const string TermsPolicyText = "kyc_terms_policy_text";
        public const string TooManyOtpRequests = "kyc_too_many_otp_requests";
        public const string TryAgain = "kyc_try_again";
        public const string UsPhoneNumberOnly = "kyc_us_phone_number_only";
        public const string UsedPhoneNumber = "kyc_used_phone_number";
        /// <summary>
        /// Spelled vefirication in name and key, so it sorts before the Verification names, and a
        /// search for verification doesn't find it.
        /// </summary>
        public const string VefiricationIssue = "kyc_vefirication_issue";
        public const string VerificationCompleted = "kyc_verification_completed";
        /// <summary>
        /// The stem changes within this pair: fail in kyc_verification_fail_text, but failed in
        /// kyc_verification_failed. Adding _text to the second gives a string that no constant
        /// holds.
        /// </summary>
        public const string VerificationFailText = "kyc_verification_fail_text";
        public const string VerificationFailed = "kyc_verification_failed";
        public const string VerificationHeader = "kyc_verification_header";
        public const string VerificationSuccessfull = "kyc_verification_successfull";
        public const string VerifyButton = "kyc_verify_button";
        public const string VerifyIdentityButton = "kyc_verify_identity_button";
        public const string ZipCode = "kyc_zip_code";
        public const string ZipPlaceholder = "kyc_zip_placeholder";
    }

    /// <summary>
    /// A group takes the first word of the key and the constant takes the rest, so
    /// level_up_tooltip_mascot splits into Level and UpTooltipMascot. Match and Profile have level
    /// keys too, match_level_format and profile_level_short_format, each under its own prefix.
    /// </summary>
    public static class Level
    {
        public const string UpTooltipMascot = "level_up_tooltip_mascot";
    }

    public static class Machine
    {
        public const string ArenaRules = "machine_arena_rules";
        /// <summary>
        /// Five colours of ball have a constant: blue, green, red, white and yellow. They are
        /// scattered by the order of names and not gathered in a list, so a further colour needs a
        /// constant here and a case wherever the code chooses among them.
        /// </summary>
        public const string BlueBall = "machine_blue_ball";
        public const string ControlsFailed = "machine_controls_failed";
        public const string Games = "machine_games";
        public const string Grab = "machine_grab";
        public const string GreenBall = "machine_green_ball";
        /// <summary>
        /// Singular here, plural in Settings: machine_haptic and settings_haptics. Music has the
        /// same name in both groups and still two keys.
        /// </summary>
        public const string Haptic = "machine_haptic";
        public const string LeaveGame = "machine_leave_game";
        public const string LeaveGameQuestion = "machine_leave_game_question";
        public const string LeaveGameTitle = "machine_leave_game_title";
        public const string MinutesShort = "machine_minutes_short";
        public const string Music = "machine_music";
        /// <summary>
        /// One letter apart from OutOfMoves below, and a key of its own: machine_ouf_of_moves
        /// beside machine_out_of_moves. Before removing or merging either, look for callers of that
        /// constant and for entries with exactly that string.
        /// </summary>
        public const string OufOfMoves = "machine_ouf_of_moves";
        public const string OutOfMoves = "machine_out_of_moves";
        public const string Play = "machine_play";
        public const string Rate = "machine_rate";
        public const string RedBall = "machine_red_ball";
        public const string RewardChancesInfo = "machine_reward_chances_info";
        public const string ScoreRules = "machine_score_rules";
        public const string SecondsShort = "machine_seconds_short";
        public const string Skip = "machine_skip";
        public const string SpinArena = "machine_spin_arena";
        public const string StandardArena = "machine_standard_arena";
        public const string Stop = "machine_stop";
        public const string StreamLost = "machine_stream_lost";
        public const string Time = "machine_time";
        /// <summary>
        /// A single capital counts as a word when the key is formed, so TimeSUp gives
        /// machine_time_s_up.
        /// </summary>
        public const string TimeSUp = "machine_time_s_up";
        public const string Timer = "machine_timer";
        public const string VideoMissing = "machine_video_missing";
        public const string WhiteBall = "machine_white_ball";
        /// <summary>
        /// machine_win also begins machine_win_up_to and machine_wins, so replacing the bare text
        /// would spoil those two as well.
        /// </summary>
        public const string Win = "machine_win";
        public const string WinUpTo = "machine_win_up_to";
        public const string Wins = "machine_wins";
        public const string YellowBall = "machine_yellow_ball";
    }

    /// <summary>
    /// These names say little without their group: Timer is in Machine as well, Info in Popup and
    /// Title in four other groups. Keep Maintenance in front of them at the place of use.
    /// </summary>
    public static class Maintenance
    {
        public const string ExpectedEnd = "maintenance_expected_end";
        public const string Info = "maintenance_info";
        public const string Timer = "maintenance_timer";
        public const string Title = "maintenance_title";
    }

    /// <summary>
    /// Back is match_back and EntryBack is match_entry_back, and Device adds device_back and
    /// device_browser_back. These four keys can carry different wording, so choose by the place
    /// where the text is shown.
    /// </summary>
    public static class Match
    {
        public const string Back = "match_back";
        public const string CalledOff = "match_called_off";
        public const string EntryBack = "match_entry_back";
        public const string EverybodyHere = "match_everybody_here";
        public const string Exit = "match_exit";
        public const string FirstPlay = "match_first_play";
        public const string Jackpot = "match_jackpot";
        public const string LeftGame = "match_left_game";
        /// <summary>
        /// Level and Wins each come with two keys, one ending in format and one in unknown. Nothing
        /// here falls back from the first to the second; the caller has to choose.
        /// </summary>
        public const string LevelFormat = "match_level_format";
        public const string LevelUnknown = "match_level_unknown";
        public const string Lost = "match_lost";
        public const string NoRewards = "match_no_rewards";
        /// <summary>
        /// The N is a fixed part of the key, match_opponent_n, and isn't replaced by a number in
        /// the string: no constant holds match_opponent_1. The A of OptionA is fixed in the same
        /// way.
        /// </summary>
        public const string OpponentN = "match_opponent_n";
        public const string OptionA = "match_option_a";
        public const string PlayAgain = "match_play_again";
        public const string PlaysElsewhere = "match_plays_elsewhere";
        public const string Prize = "match_prize";
        public const string Searching = "match_searching";
        public const string SearchingForOpponents = "match_searching_for_opponents";
        public const string SelectWinningIndex = "match_select_winning_index";
        public const string Spin = "match_spin";
        public const string Starting = "match_starting";
        public const string WaitingForMachine = "match_waiting_for_machine";
        public const string WinsPercentFormat = "match_wins_percent_format";
        public const string WinsUnknown = "match_wins_unknown";
        public const string Won = "match_won";
        public const string You = "match_you";
        public const string YourRewards = "match_your_rewards";
    }

    /// <summary>
    /// Write it as LocKeys.Network. The bare name Network, as the remote content uses it in
    /// Network.LargestAnswer, is another type, with members that aren't text keys.
    /// </summary>
    public static class Network
    {
        public const string AttemptingReconnect = "network_attempting_reconnect";
        /// <summary>
        /// Trouble with the connection has keys in several groups, among them
        /// arena_poor_connection, geocomply_bad_connection, error_network_error and this one. New
        /// wording here leaves those as they are.
        /// </summary>
        public const string ConnectionIssue = "network_connection_issue";
        public const string ConnectionTimedOut = "network_connection_timed_out";
        public const string Disconnected = "network_disconnected";
        public const string GiveUp = "network_give_up";
        public const string OpenSupport = "network_open_support";
        public const string PleaseContactSupport = "network_please_contact_support";
        /// <summary>
        /// Retry and TryAgain are two keys in this group, and Kyc has a TryAgain of its own, so
        /// there are three texts to compare before one is reworded.
        /// </summary>
        public const string Retry = "network_retry";
        public const string ServerIssue = "network_server_issue";
        public const string TryAgain = "network_try_again";
    }

    /// <summary>
    /// Four of the five names end in Error, but the conflict isn't among them: it is
    /// NicknameConflict in Error, with the key error_nickname_conflict. Code that wants a text for
    /// each way a nickname can fail has to draw on both groups.
    /// </summary>
    public static class Nickname
    {
        public const string EmptyError = "nickname_empty_error";
        public const string InappropriateError = "nickname_inappropriate_error";
        public const string InvalidCharsError = "nickname_invalid_chars_error";
        public const string LengthError = "nickname_length_error";
        public const string Proposal = "nickname_proposal";
    }

    public static class Order
    {
        public const string CancelDeposit = "order_cancel_deposit";
        /// <summary>
        /// There is no CancelDepositAuthorized without Question. CancelDeposit and CancelWithdrawal
        /// have both the bare key and the one with question, so this is a second question for a
        /// deposit, and the caller decides between the two.
        /// </summary>
        public const string CancelDepositAuthorizedQuestion = "order_cancel_deposit_authorized_question";
        public const string CancelDepositQuestion = "order_cancel_deposit_question";
        public const string CancelWithdrawal = "order_cancel_withdrawal";
        public const string CancelWithdrawalQuestion = "order_cancel_withdrawal_question";
        public const string WithdrawalUnderReview = "order_withdrawal_under_review";
    }

    /// <summary>
    /// One and many are two keys, points_single and points_plural, and the caller picks by the
    /// number. There is no third form, so a language that needs more than two gets no help from the
    /// constants.
    /// </summary>
    public static class Points
    {
        public const string InfoRules = "points_info_rules";
        public const string InfoTitle = "points_info_title";
        public const string Plural = "points_plural";
        public const string Single = "points_single";
    }

    /// <summary>
    /// Wording on terms and policies is spread over four groups: policy_text here,
    /// kyc_terms_policy_text, settings_terms_of_use with settings_privacy_policy, and
    /// splash_terms_disclaimer. Go through them together when one of them changes.
    /// </summary>
    public static class Policy
    {
        public const string Confirm = "policy_confirm";
        public const string Decline = "policy_decline";
        public const string Text = "policy_text";
    }

    public static class Popup
    {
        public const string Free = "popup_free";
        public const string Info = "popup_info";
        public const string No = "popup_no";
        /// <summary>
        /// Three keys say much the same: popup_okay here, shared_ok and kyc_ok_button. They differ
        /// in spelling as well as prefix, so a search for okay finds this one alone.
        /// </summary>
        public const string Okay = "popup_okay";
        public const string Yes = "popup_yes";
    }

    public static class Profile
    {
        public const string AccountInUse = "profile_account_in_use";
        public const string Approved = "profile_approved";
        public const string Available = "profile_available";
        public const string Avatars = "profile_avatars";
        public const string Borders = "profile_borders";
        public const string Denied = "profile_denied";
        /// <summary>
        /// Denied and Failed have a second key ending in message; Approved and Pending don't. Code
        /// that goes from a status to its message has to allow for the two without one.
        /// </summary>
        public const string DeniedMessage = "profile_denied_message";
        public const string DepositTransaction = "profile_deposit_transaction";
        public const string DepositWithdraw = "profile_deposit_withdraw";
        public const string EditInfo = "profile_edit_info";
        public const string EditProfile = "profile_edit_profile";
        public const string EditTooltip = "profile_edit_tooltip";
        public const string ExistingUserFound = "profile_existing_user_found";
        public const string Failed = "profile_failed";
        public const string FailedMessage = "profile_failed_message";
        public const string Games = "profile_games";
        public const string GoToShop = "profile_go_to_shop";
        public const string Guest = "profile_guest";
        public const string History = "profile_history";
        public const string LevelShortFormat = "profile_level_short_format";
        public const string LogInFirst = "profile_log_in_first";
        public const string LogInToWithdraw = "profile_log_in_to_withdraw";
        public const string MinWithdrawAmount = "profile_min_withdraw_amount";
        public const string NoData = "profile_no_data";
        public const string NoItems = "profile_no_items";
        public const string NoTitle = "profile_no_title";
        public const string NoTransactions = "profile_no_transactions";
        public const string NotVerified = "profile_not_verified";
        public const string Pending = "profile_pending";
        public const string Rate = "profile_rate";
        public const string Replay = "profile_replay";
        public const string Save = "profile_save";
        public const string ShowMore = "profile_show_more";
        /// <summary>
        /// Three keys lead to the shop: profile_to_shop, profile_go_to_shop and
        /// inventory_go_to_shop. The first is no shortening of the second as far as a lookup goes,
        /// and each has a text of its own.
        /// </summary>
        public const string ToShop = "profile_to_shop";
        public const string Transactions = "profile_transactions";
        public const string UpdateFailed = "profile_update_failed";
        public const string VerificationInReview = "profile_verification_in_review";
        public const string Verified = "profile_verified";
        public const string VerifyWithdraw = "profile_verify_withdraw";
        public const string Wins = "profile_wins";
        public const string Withdraw = "profile_withdraw";
        public const string WithdrawTransaction = "profile_withdraw_transaction";
    }

    /// <summary>
    /// A group for a single key. The names that begin with Reason and go on with a cause are in
    /// Support, under support_reason, so the word reason leads to two prefixes.
    /// </summary>
    public static class Request
    {
        public const string ReasonTitle = "request_reason_title";
    }

    public static class Settings
    {
        public const string ConnectAppleAccount = "settings_connect_apple_account";
        public const string ConnectGoogleAccount = "settings_connect_google_account";
        public const string Country = "settings_country";
        public const string DeleteAccount = "settings_delete_account";
        public const string DeleteAccountQuestion = "settings_delete_account_question";
        public const string DeleteGuestWarning = "settings_delete_guest_warning";
        public const string DeleteMyAccount = "settings_delete_my_account";
        /// <summary>
        /// Countries have fixed constants, GreatBritain and UnitedStates. A further country needs a
        /// constant, an entry in each text file and a case where the country is chosen.
        /// </summary>
        public const string GreatBritain = "settings_great_britain";
        public const string Haptics = "settings_haptics";
        public const string Language = "settings_language";
        public const string LanguagePreferences = "settings_language_preferences";
        public const string LogOut = "settings_log_out";
        public const string LogOutGuestTitle = "settings_log_out_guest_title";
        public const string LogOutQuestion = "settings_log_out_question";
        public const string LogOutTitle = "settings_log_out_title";
        /// <summary>
        /// Logout is one word here and Log Out two words in the lines above, so the keys are
        /// settings_logout_guest_warning and settings_log_out_guest_title. It comes after
        /// LogOutTitle because ordinal order puts capitals before small letters.
        /// </summary>
        public const string LogoutGuestWarning = "settings_logout_guest_warning";
        public const string Music = "settings_music";
        public const string NewAppVersion = "settings_new_app_version";
        public const string Notifications = "settings_notifications";
        public const string NotificationsBlockedText = "settings_notifications_blocked_text";
        public const string NotificationsBlockedTitle = "settings_notifications_blocked_title";
        public const string Other = "settings_other";
        public const string Privacy = "settings_privacy";
        public const string PrivacyPolicy = "settings_privacy_policy";
        /// <summary>
        /// Three QuickLogin keys are here and eight in Splash, as splash_quick_login. A change of
        /// that term has to reach both groups.
        /// </summary>
        public const string QuickLogin = "settings_quick_login";
        public const string QuickLoginUnavailableText = "settings_quick_login_unavailable_text";
        public const string QuickLoginUnavailableTitle = "settings_quick_login_unavailable_title";
        public const string SoundEffects = "settings_sound_effects";
        public const string Support = "settings_support";
        public const string TermsOfUse = "settings_terms_of_use";
        public const string Title = "settings_title";
        public const string UnitedStates = "settings_united_states";
        /// <summary>
        /// This key says game version and NewAppVersion says app version, and the Update group
        /// holds further keys on the same matter. Compare them all before rewording one.
        /// </summary>
        public const string UpdateGameVersion = "settings_update_game_version";
        public const string Version = "settings_version";
    }

    /// <summary>
    /// Not bound to one screen by their prefix, so look for the callers of a key before changing
    /// its text: a wording that suits one of them appears at the others too.
    /// </summary>
    public static class Shared
    {
        /// <summary>
        /// Signing in with Apple or Google has keys in four groups. For Apple they are
        /// account_continue_with_apple, settings_connect_apple_account, this one and
        /// splash_login_apple, and Google has the same four.
        /// </summary>
        public const string AppleConnected = "shared_apple_connected";
        public const string Cancel = "shared_cancel";
        public const string Claim = "shared_claim";
        public const string EnterGameFailed = "shared_enter_game_failed";
        public const string GenericError = "shared_generic_error";
        public const string GoogleConnected = "shared_google_connected";
        public const string LoginOrRegister = "shared_login_or_register";
        public const string Ok = "shared_ok";
        public const string OpenSettings = "shared_open_settings";
        public const string Prize = "shared_prize";
        public const string Sound = "shared_sound";
        public const string XpProgressFormat = "shared_xp_progress_format";
    }

    public static class Shop
    {
        public const string AndroidUnavailable = "shop_android_unavailable";
        public const string BoosterInfo = "shop_booster_info";
        /// <summary>
        /// Number differs between two sets: Boosters, Bundles and Offers are plural, while
        /// SectionBooster, SectionBundle and SectionOffer are singular. Deposit is singular in
        /// both. A section's key can't be made by putting section into the other one.
        /// </summary>
        public const string Boosters = "shop_boosters";
        public const string BoostersUnlockInfo = "shop_boosters_unlock_info";
        public const string BoostersUnlockTitle = "shop_boosters_unlock_title";
        public const string Bundles = "shop_bundles";
        public const string Deposit = "shop_deposit";
        public const string MenuTabShop = "shop_menu_tab_shop";
        public const string Offers = "shop_offers";
        public const string PaymentCancelled = "shop_payment_cancelled";
        /// <summary>
        /// The opposite of PaymentCancelled by a single word in the middle, not, and both constants
        /// compile in each other's place.
        /// </summary>
        public const string PaymentNotCancelled = "shop_payment_not_cancelled";
        public const string PaymentPending = "shop_payment_pending";
        public const string PurchaseFailedFormat = "shop_purchase_failed_format";
        public const string PurchaseProcessingFailed = "shop_purchase_processing_failed";
        public const string SectionBooster = "shop_section_booster";
        public const string SectionBundle = "shop_section_bundle";
        public const string SectionDeposit = "shop_section_deposit";
        public const string SectionOffer = "shop_section_offer";
        /// <summary>
        /// The unit is part of the key, so the caller chooses among Days, Hours and Minutes, and
        /// takes Ended when nothing is left. There is no key for seconds: the last minute has to be
        /// shown with one of these four.
        /// </summary>
        public const string TimeLeftDays = "shop_time_left_days";
        public const string TimeLeftEnded = "shop_time_left_ended";
        public const string TimeLeftHours = "shop_time_left_hours";
        public const string TimeLeftMinutes = "shop_time_left_minutes";
        public const string TransactionFailed = "shop_transaction_failed";
    }

    /// <summary>
    /// The keys here say username, as in splash_enter_username, where Nickname and Error say
    /// nickname. A search for one word misses the other.
    /// </summary>
    public static class Splash
    {
        public const string ChangeUsernameHint = "splash_change_username_hint";
        public const string CompeteRealPlayers = "splash_compete_real_players";
        public const string ControlClaw = "splash_control_claw";
        public const string EnterUsername = "splash_enter_username";
        public const string Guest = "splash_guest";
        public const string LoadingPercent = "splash_loading_percent";
        public const string LoginApple = "splash_login_apple";
        public const string LoginGoogle = "splash_login_google";
        public const string Next = "splash_next";
        public const string QuickLoginBiometrics = "splash_quick_login_biometrics";
        public const string QuickLoginEnable = "splash_quick_login_enable";
        public const string QuickLoginEnableReason = "splash_quick_login_enable_reason";
        public const string QuickLoginNotNow = "splash_quick_login_not_now";
        public const string QuickLoginOfferText = "splash_quick_login_offer_text";
        public const string QuickLoginOfferTitle = "splash_quick_login_offer_title";
        public const string QuickLoginPromptReason = "splash_quick_login_prompt_reason";
        public const string QuickLoginPromptTitle = "splash_quick_login_prompt_title";
        public const string SessionExpired = "splash_session_expired";
        public const string TermsDisclaimer = "splash_terms_disclaimer";
        public const string WinRealMoney = "splash_win_real_money";
    }

    /// <summary>
    /// Email, Name and Message each have a Placeholder and a Title, but Invalid exists for Email
    /// alone. Code that treats the three fields alike has to allow for that.
    /// </summary>
    public static class Support
    {
        public const string EmailInvalid = "support_email_invalid";
        public const string EmailPlaceholder = "support_email_placeholder";
        public const string EmailTitle = "support_email_title";
        public const string MessagePlaceholder = "support_message_placeholder";
        public const string MessageTitle = "support_message_title";
        public const string NamePlaceholder = "support_name_placeholder";
        public const string NameTitle = "support_name_title";
        /// <summary>
        /// Eight reasons follow. Their order is that of their names, which puts Other between
        /// MatchOutcomeDispute and PurchaseIssue, so a list on the screen needs an order of its
        /// own.
        /// </summary>
        public const string ReasonApplicationCrash = "support_reason_application_crash";
        public const string ReasonBugReport = "support_reason_bug_report";
        public const string ReasonFeedbackSuggestion = "support_reason_feedback_suggestion";
        public const string ReasonLoadingStuck = "support_reason_loading_stuck";
        public const string ReasonMatchOutcomeDispute = "support_reason_match_outcome_dispute";
        public const string ReasonOther = "support_reason_other";
        public const string ReasonPurchaseIssue = "support_reason_purchase_issue";
        public const string ReasonRewardsIssue = "support_reason_rewards_issue";
        public const string Select = "support_select";
        public const string Submit = "support_submit";
        public const string SubmittedMessage = "support_submitted_message";
        public const string SubmittedTitle = "support_submitted_title";
        public const string Title = "support_title";
    }

    public static class Tutorial
    {
        public const string Attempts = "tutorial_attempts";
        public const string BoosterInventory = "tutorial_booster_inventory";
        public const string BoosterLost = "tutorial_booster_lost";
        public const string BoosterShop = "tutorial_booster_shop";
        public const string BoosterShopOpen = "tutorial_booster_shop_open";
        public const string BoosterTapFinish = "tutorial_booster_tap_finish";
        public const string BoosterUnlocked = "tutorial_booster_unlocked";
        /// <summary>
        /// tutorial_booster_unlocked begins three keys: itself, this one and
        /// tutorial_booster_unlocked_use. They are separate texts, and replacing the shortest by
        /// plain search would change the two longer ones.
        /// </summary>
        public const string BoosterUnlockedFirstBooster = "tutorial_booster_unlocked_first_booster";
        public const string BoosterUnlockedUse = "tutorial_booster_unlocked_use";
        public const string CashMascotBalance = "tutorial_cash_mascot_balance";
        public const string CashMascotBonus = "tutorial_cash_mascot_bonus";
        public const string CashScorePoints = "tutorial_cash_score_points";
        public const string CashUpperPopup = "tutorial_cash_upper_popup";
        /// <summary>
        /// Machine has a LeaveGameQuestion too, along with LeaveGame and LeaveGameTitle. The
        /// tutorial has the question alone, so the other two have to come from Machine if they are
        /// wanted.
        /// </summary>
        public const string LeaveGameQuestion = "tutorial_leave_game_question";
        public const string MatchBeginsIn = "tutorial_match_begins_in";
        public const string MatchDuration = "tutorial_match_duration";
        public const string MatchGrab = "tutorial_match_grab";
        public const string MatchLost = "tutorial_match_lost";
        public const string MatchPad = "tutorial_match_pad";
        public const string MatchPrize = "tutorial_match_prize";
        public const string MatchRules = "tutorial_match_rules";
        public const string MatchStarts = "tutorial_match_starts";
        /// <summary>
        /// MatchStarts and MatchStartsFormat are two entries, not one text in two forms: changing
        /// tutorial_match_starts does nothing to tutorial_match_starts_format.
        /// </summary>
        public const string MatchStartsFormat = "tutorial_match_starts_format";
        public const string PlayGame = "tutorial_play_game";
        public const string PrizeLost = "tutorial_prize_lost";
        public const string ProfileButton = "tutorial_profile_button";
        public const string Skip = "tutorial_skip";
        /// <summary>
        /// Spelled maskot with a k, while CashMascotBalance, CashMascotBonus and the key in Level
        /// have mascot with a c. A search for mascot doesn't find this one.
        /// </summary>
        public const string SkipMaskotText = "tutorial_skip_maskot_text";
        public const string SkipTutorial = "tutorial_skip_tutorial";
        public const string TapToContinue = "tutorial_tap_to_continue";
        public const string WinMoney = "tutorial_win_money";
        public const string Withdraw = "tutorial_withdraw";
    }

    /// <summary>
    /// The prefix ends at the first underscore, so u_chances_to_win_big gives a group of one
    /// letter. Its key doesn't belong to Update: those begin with update_, not with u_.
    /// </summary>
    public static class U
    {
        public const string ChancesToWinBig = "u_chances_to_win_big";
    }

    /// <summary>
    /// C# allows no member with the name of the class around it, so a constant called Update can't
    /// stand in here. Names such as Button and Game lean on the group and give update_button and
    /// update_game.
    /// </summary>
    public static class Update
    {
        public const string Available = "update_available";
        public const string AvailableMessage = "update_available_message";
        public const string Button = "update_button";
        public const string Game = "update_game";
        public const string Later = "update_later";
        public const string RequiredMessage = "update_required_message";
    }

    /// <summary>
    /// The small v matters to the rule for keys: Webview gives webview, while WebView would give
    /// web_view. Keep to this form when adding a key.
    /// </summary>
    public static class Webview
    {
        public const string CameraPermissionRequired = "webview_camera_permission_required";
        public const string CameraPermissionSettings = "webview_camera_permission_settings";
        /// <summary>
        /// Cancelling has a pair here, CancelOrder and CancelOrderQuestion, apart from the deposit
        /// and withdrawal pairs in Order. The prefixes are the other way round from what order in
        /// the name suggests: this is webview_cancel_order.
        /// </summary>
        public const string CancelOrder = "webview_cancel_order";
        public const string CancelOrderQuestion = "webview_cancel_order_question";
        public const string CannotOpenBrowser = "webview_cannot_open_browser";
        public const string OpenInBrowser = "webview_open_in_browser";
    }

    /// <summary>
    /// Played and NotPlayed each have a Title and a Button, while Description stands once for both.
    /// A third state would need two more constants, and its button and title must be chosen
    /// together by the caller.
    /// </summary>
    public static class Widget
    {
        public const string Description = "widget_description";
        public const string NotPlayedButton = "widget_not_played_button";
        public const string NotPlayedTitle = "widget_not_played_title";
        public const string PlayedButton = "widget_played_button";
        public const string PlayedTitle = "widget_played_title";
    }

    /// <summary>
    /// A class, so LocKeys.Withdraw itself can't be passed as a key. The strings with that name are
    /// LocKeys.Profile.Withdraw and LocKeys.Tutorial.Withdraw.
    /// </summary>
    public static class Withdraw
    {
        public const string Amount = "withdraw_amount";
        public const string Available = "withdraw_available";
        public const string BalanceLimitInfo = "withdraw_balance_limit_info";
        public const string CalculationInfo = "withdraw_calculation_info";
        public const string CancelPending = "withdraw_cancel_pending";
        public const string Cancelled = "withdraw_cancelled";
        public const string Description = "withdraw_description";
        /// <summary>
        /// Six reasons against a withdrawal, each with its own key. Nothing here ranks them: when
        /// several apply, as with a daily and a monthly limit, the calling code decides which text
        /// is shown.
        /// </summary>
        public const string ErrorAmountRange = "withdraw_error_amount_range";
        public const string ErrorDailyLimit = "withdraw_error_daily_limit";
        public const string ErrorExceedsBalance = "withdraw_error_exceeds_balance";
        public const string ErrorMonthlyLimit = "withdraw_error_monthly_limit";
        public const string ErrorNoBalance = "withdraw_error_no_balance";
        public const string ErrorNotVerified = "withdraw_error_not_verified";
        public const string Explanation = "withdraw_explanation";
        /// <summary>
        /// Three keys for one failure, with Header and Title apart: withdraw_failed_header,
        /// withdraw_failed_info and withdraw_failed_title. Elsewhere a pair does, so check which of
        /// the two headings a place asks for.
        /// </summary>
        public const string FailedHeader = "withdraw_failed_header";
        public const string FailedInfo = "withdraw_failed_info";
        public const string FailedTitle = "withdraw_failed_title";
        public const string InfoText = "withdraw_info_text";
        public const string PendingAgain = "withdraw_pending_again";
        public const string PendingProcessing = "withdraw_pending_processing";
        public const string PendingProgress = "withdraw_pending_progress";
        public const string Title = "withdraw_title";
    }
}
