/*
 * Signs a typed address up for a mailing list and shows how it went. The subscriber checks the
 * address, posts it to the list's service and raises either SubscribeSuccess or SubscribeError.
 * The manager hands it the typed text and has one method for each outcome, which are offered by
 * name for connecting to those events.
 */
#include "hub/parents/newsletter.h"

#include "core/services/user_settings.h"
#include "engine/base/log.h"
#include "engine/net/address.h"
#include "engine/net/http.h"

using namespace Engine;

namespace Ninebark {

static const Registered<MailingList, MailChimpSubscriber> registered;

static constexpr auto UrlFormat = "https://{0}.{1}/3.0/lists/{2}/members";
// The outer braces are doubled because single ones mark a place to fill in; they come out as one
// pair.
static constexpr auto JsonFormat = R"({{"email_address":"{0}", "status":"subscribed"}})";

void MailingList::Describe(Fields& field) { FIELDS(field, host, apiKey, listId); }

void MailChimpSubscriber::Describe(Fields& field) {
    FIELDS(field, _list, SubscribeSuccess, SubscribeError);
    // The lambda picks the overload without an argument.
    field.Method("Subscribe", Callback<>(this, [this] { Subscribe(); }));
}

// The list needs its key and host before HasService is asked, or the sign-up line would be hidden.
void MailChimpSubscriber::OnCreated() { Services::TakeUserSettings(*_list); }

bool MailChimpSubscriber::HasService() const {
    // Something must follow the last dash. For "k-us6" the dash is at 1 and 2 < 5 holds; for "k-"
    // 2 < 2 fails, so there is no service.
    const std::size_t dash = _list->apiKey.rfind('-');
    return !_list->host.empty() && dash != std::string::npos && dash + 1 < _list->apiKey.size();
}

void MailChimpSubscriber::Subscribe() {
    if (const auto text = Get<Text>()) Subscribe(text->text);
    else SubscribeError.Raise({});
}

// A bad address or a lacking service raises SubscribeError before this returns; otherwise the
// outcome comes later, from Send.
void MailChimpSubscriber::Subscribe(std::string email) {
    const auto address = MailAddress(email);
    if (address && HasService()) Send(*address).Run();
    else SubscribeError.Raise(email);
}

// An address that was found valid has nothing in it that JSON would have to escape.
Task<> MailChimpSubscriber::Send(std::string address) {
    const std::string& key = _list->apiKey;
    // The part behind the last dash leads the host name: "k-us6" gives "us6". HasService has made
    // sure that it isn't empty.
    const std::string url = Format(UrlFormat, key.substr(key.rfind('-') + 1), _list->host, _list->listId);
    const Task<HttpResponse> request = Http::Send({
        .method = HttpMethod::Post,
        .url = url,
        .headers = {{"Content-Type", "application/json"}, {"Authorization", "apikey " + key}},
        .body = Format(JsonFormat, address),
    });
    // The address was passed by value, so the task still holds it for the event when the answer
    // arrives.
    const HttpResponse answer = co_await request;
    if (!answer.IsSuccess()) Log::Warning(this, "The newsletter's service takes no address: {0}", answer.Failure());
    (answer.IsSuccess() ? SubscribeSuccess : SubscribeError).Raise(address);
}

}  // namespace Ninebark

static const Registered<NewsletterManager> registered;

void NewsletterManager::Describe(Fields& field) {
    FIELDS(field, _btnNewsletter, _txtNewsletter, _mailchimpPlugin, _answer, _thanks, _failed);
    field.Method("UE_SubscribeSuccess", this, &NewsletterManager::UE_SubscribeSuccess);
    field.Method("UE_SubscribeError", this, &NewsletterManager::UE_SubscribeError);
}

void NewsletterManager::OnEnabled() {
    Listen(_btnNewsletter->onClick, &NewsletterManager::SignUp);
    Object().SetActive(_mailchimpPlugin->HasService());
}

void NewsletterManager::SignUp() {
    Log::Info("Send {0} to mailchimp", _txtNewsletter->text);
    // Cleared before sending, since Subscribe may fail at once and clearing afterwards would wipe
    // the new answer.
    Tell("");
    _mailchimpPlugin->Subscribe(_txtNewsletter->text);
}

void NewsletterManager::UE_SubscribeSuccess() {
    Log::Info("[SubscribePopup] success to subscribe to mailchimp.");
    _txtNewsletter->SetText("");
    Tell(_thanks);
}

// The typed address is left in place, so that it can be corrected and sent again.
void NewsletterManager::UE_SubscribeError() {
    Log::Info("[SubscribePopup] failed to subscribe to mailchimp.");
    Tell(_failed);
}
