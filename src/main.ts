import { createApp } from 'vue'
import './theme/tokens.css'
import './theme/base.css'
import './theme/classes.css'
import './theme/vant.css'
import App from './App.vue'

createApp(App).mount('#app')
