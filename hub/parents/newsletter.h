#pragma once
#include <string>

#include "engine/draw/text/text.h"
#include "engine/scene/data_asset.h"
#include "engine/ui/button.h"
#include "engine/ui/text_input.h"

namespace Ninebark {

// The list that a newsletter goes to. Its key and its place are the maker's own, and come from the user's settings.
class MailingList : public Engine::DataAsset {
public:
    void Describe(Engine::Fields& field) override;

    std::string host;    // of the service, without the part that the key names
    std::string apiKey;  // ends in "-" and the name of the service's data centre
    std::string listId;
};

// Puts addresses on a mailing list.
class MailChimpSubscriber : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

    bool HasService() const;
    void Subscribe();  // what a text on the same object says
    void Subscribe(std::string email);

    Engine::Event<const std::string&> SubscribeSuccess;  // with the plain address
    Engine::Event<const std::string&> SubscribeError;

private:
    Engine::Task<> Send(std::string address);

    Engine::Ref<MailingList> _list;
};

}  // namespace Ninebark

// The line into which a parent types an address, to get our letters. Hidden while there are none.
class NewsletterManager : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

    void UE_SubscribeSuccess();
    void UE_SubscribeError();

private:
    void SignUp();
    void Tell(const std::string& answer) const { _answer->text = answer; }

    Engine::Ref<Engine::Button> _btnNewsletter;
    Engine::Ref<Engine::TextInput> _txtNewsletter;
    Engine::Ref<Ninebark::MailChimpSubscriber> _mailchimpPlugin;
    Engine::Ref<Engine::Text> _answer;
    std::string _thanks, _failed;  // what the answer says
};
